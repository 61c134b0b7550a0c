#include "platform/table/internal/journal.h"

#include "platform/table/errors.h"
#include "platform/table/internal/checksum.h"
#include "platform/table/internal/locks.h"
#include "platform/text/text.h"

#include <algorithm>
#include <cstring>

namespace dorva::detail {

namespace {

using Position = Journal::Position;

constexpr std::uint64_t head_size = 4096, beyond_any_file = 1ull << 48;
constexpr std::uint64_t turn_lock = 0, presence_lock = 1; // the second is shared by all who have the journal open

// Every entry begins with the mark, so that those behind a damaged one can be found.
constexpr char entry_mark[8] = "dorva 2";

struct EntryHead {
    char mark[8];
    Position position;
    std::uint64_t size; // of the text
    std::uint64_t sum;

    static EntryHead of(Position position, std::string_view text)
    {
        EntryHead head{{}, position, text.size(), checksum(text, position)};
        std::ranges::copy(entry_mark, head.mark);
        return head;
    }
    static EntryHead in(std::string_view bytes) // zeros when they are too few
    {
        EntryHead head{};
        if (bytes.size() >= sizeof head)
            std::memcpy(&head, bytes.data(), sizeof head);
        return head;
    }
    bool tells(std::string_view text) const { return size > 0 && text.size() == size && sum == checksum(text, position); }
};

std::uint64_t seal_of(Position begin)
{
    return checksum(entry_mark, begin);
}

void await(const std::function<bool()>& attempt)
{
    const std::string busy = "Inne stanowisko nie kon`czy zapisu danych."_t;
    if (!insist(attempt, busy, Refused::asks, long_moment))
        throw TableError{busy};
}

}

Journal::Journal(const std::string& path) : file_{path, DiskFile::Missing::create}
{
    const Turn turn{*this};
    if (file_.size() < head_size) {
        file_.write(0, std::string(head_size, '\0'));
        file_.flush_name();
    }
    if (file_.hold(presence_lock, 1, DiskFile::Hold::alone) && file_.size() > head_size)
        head_->unattended = true;
    await([&] { return file_.hold(presence_lock, 1, DiskFile::Hold::shared); });
}

void Journal::expect_in_place() const
{
    expect_head();
    file_.expect_in_place();
}

// Positions that were read before this call are the journal's own.
void Journal::expect_head() const
{
    if (page_.lost())
        refuse_replaced(file_.path());
}

// Of two that leave at once, the later one finds the other gone.
bool Journal::leave()
{
    file_.hold(presence_lock, 1, DiskFile::Hold::none);
    return file_.hold(presence_lock, 1, DiskFile::Hold::alone);
}

Journal::Turn::Turn(const Journal& journal) : Turn{journal, std::try_to_lock}
{
    if (!mine_)
        await([&] { return mine_ = journal.file_.hold(turn_lock, 1, DiskFile::Hold::alone); });
}

Journal::Turn::Turn(const Journal& journal, std::try_to_lock_t)
    : journal_{journal}, mine_{journal.file_.hold(turn_lock, 1, DiskFile::Hold::alone)}
{
}

Journal::Turn::~Turn()
{
    if (mine_)
        journal_.file_.hold(turn_lock, 1, DiskFile::Hold::none);
}

// Reading

bool Journal::sealed() const
{
    return head_->seal == seal_of(begin());
}

bool Journal::head_holds()
{
    if (head_->unattended || !sealed() || begin() > applied() || applied() > end())
        return false;
    if (end() - begin() + head_size > size_)
        size_ = file_.size();
    return end() - begin() + head_size <= size_;
}

std::optional<std::string> Journal::read(Position& at) const
{
    constexpr std::uint64_t most_entries = 4096;
    Position first = begin();
    if (at < first)
        first = head_->former_begin.load(std::memory_order_relaxed);
    if (at < first || at - first > beyond_any_file)
        return {};
    const std::uint64_t offset = head_size + at - first;
    std::string text = file_.read(offset, most_entries);
    const EntryHead head = EntryHead::in(text);
    if (head.position != at)
        return {};
    text.erase(0, sizeof head);
    if (head.size > text.size() && head.size < file_.size())
        text += file_.read(offset + sizeof head + text.size(), head.size - text.size());
    if (text.size() > head.size)
        text.resize(head.size);
    if (!head.tells(text))
        return {};
    at += sizeof head + head.size;
    return text;
}

// An entry tells its round by its position and its place in the file. Rests of earlier rounds lie behind the newest.
Journal::Round Journal::newest_round() const
{
    const std::string bytes = file_.read(head_size, std::max(file_.size(), head_size) - head_size);
    Position first = sealed() ? begin() : 0;
    Round round{{}, first};
    for (std::size_t at = 0; (at = bytes.find(entry_mark, at)) != bytes.npos;) {
        const EntryHead head = EntryHead::in(std::string_view{bytes}.substr(at));
        const auto text = std::string_view{bytes}.substr(std::min(at + sizeof head, bytes.size()), head.size);
        if (head.position - at < first || !head.tells(text)) {
            ++at;
            continue;
        }
        if (head.position - at > first)
            round = {{}, first = head.position - at};
        round.has_gaps |= head.position != round.end;
        round.entries.emplace_back(text);
        round.end = head.position + sizeof head + text.size();
        at += sizeof head + text.size();
    }
    const auto tells_of_more = [&](Position told) { return told > round.end && told - round.end < beyond_any_file; };
    round.has_gaps |= sealed() && (tells_of_more(end()) || tells_of_more(applied()));
    expect_head();
    return round;
}

// Writing

// Room is filled beforehand, so that a change costs one flush of its own bytes and none of the file's size. It is filled page
// by page: the system caches a file in pieces as large as they were written, and every flush goes through a whole piece.
void Journal::make_room(std::uint64_t end)
{
    constexpr std::uint64_t least_growth = 32 << 10, most_growth = 1 << 20;
    if (end <= size_)
        return;
    size_ = file_.size();
    if (end <= size_)
        return;
    const std::string page(4096, '\0');
    std::uint64_t filled = size_;
    for (end = std::max(end, size_ + std::clamp(size_, least_growth, most_growth)); filled < end; filled += page.size())
        file_.write(filled, page);
    file_.flush();
    size_ = filled;
}

void Journal::write(std::string_view entry)
{
    const Position at = end();
    const EntryHead head = EntryHead::of(at, entry);
    const std::uint64_t offset = head_size + at - begin(), size = sizeof head + entry.size();
    expect_head();
    make_room(offset + size);
    head_->writing = true;
    try {
        file_.write_through(offset, {reinterpret_cast<const char*>(&head), sizeof head}, entry);
    } catch (const TableError&) {
        forget_unfinished(); // the user hears that nothing has happened, so it must not come back
        throw;
    }
    head_->end.store(at + size, std::memory_order_release);
    head_->writing = false;
}

void Journal::forget_unfinished()
{
    if (!head_->writing)
        return;
    file_.write_through(head_size + end() - begin(), std::string(sizeof(EntryHead), '\0'), {});
    head_->writing = false;
}

// The head is flushed before the old round is written over: what a power cut leaves of that round must not count.
void Journal::begin_round(Position first)
{
    head_->unattended = true;
    head_->former_begin = begin();
    head_->begin = head_->applied = head_->end = first;
    head_->seal = seal_of(first);
    head_->writing = false;
    file_.flush();
    head_->unattended = false;
    if (size_ > head_size + 2 * round_size)
        file_.shorten(size_ = head_size + 2 * round_size);
}

void Journal::give_back_room()
{
    file_.shorten(size_ = head_size);
}

}
