#include "platform/table/internal/journal.h"

#include "platform/table/errors.h"
#include "platform/text/text.h"

#include <algorithm>
#include <cstring>
#include <fstream>

#include <sys/mman.h>

namespace dorva::detail {

namespace {

constexpr std::uint64_t head_size = 4096;
constexpr std::uint64_t full_size = 8 << 20;
constexpr std::uint64_t growth = 1 << 20; // written beforehand, so that a change costs one flush of its own bytes only
constexpr char kind[8] = "dorva 1";

constexpr std::uint64_t turn_lock = 0, use_lock = 1;

std::string machine_start()
{
    std::string id;
    std::getline(std::ifstream{"/proc/sys/kernel/random/boot_id"}, id);
    return id;
}

std::uint64_t checksum(std::string_view bytes, std::uint64_t sum)
{
    constexpr std::uint64_t prime = 0x100000001B3;
    for (; bytes.size() >= 8; bytes.remove_prefix(8)) {
        std::uint64_t word;
        std::memcpy(&word, bytes.data(), 8);
        sum = (sum ^ word) * prime;
        sum ^= sum >> 29;
    }
    for (const char byte : bytes)
        sum = (sum ^ static_cast<unsigned char>(byte)) * prime;
    return sum;
}

}

struct Journal::EntryHead {
    std::uint64_t size; // of the text
    Position position;
    std::int64_t time;
    std::uint64_t sum;

    std::uint64_t sum_with(std::string_view text) const
    {
        return checksum(text, checksum({reinterpret_cast<const char*>(this), offsetof(EntryHead, sum)}, 0xCBF29CE484222325));
    }
};

Journal::Journal(const std::string& path) : file_{path, DiskFile::Missing::create}
{
    file_.await(use_lock, 1, DiskFile::Hold::shared);
    file_.await(turn_lock, 1, DiskFile::Hold::alone);
    if (file_.size() < head_size)
        file_.write(0, std::string(head_size, '\0'));
    void* const mapped = ::mmap(nullptr, sizeof(Head), PROT_READ | PROT_WRITE, MAP_SHARED, file_.descriptor(), 0);
    if (mapped == MAP_FAILED)
        refuse("Nie mox`na otworzyc` pliku"_t, path);
    head_ = static_cast<Head*>(mapped);
    if (std::string this_start = machine_start();
        std::memcmp(head_->kind, kind, sizeof kind) != 0 || this_start != head_->machine_start) {
        look_through();
        std::memcpy(head_->kind, kind, sizeof kind);
        this_start.resize(sizeof head_->machine_start);
        std::ranges::copy(this_start, head_->machine_start);
    }
    file_.hold(turn_lock, 1, DiskFile::Hold::none);
}

Journal::~Journal()
{
    ::munmap(head_, sizeof(Head));
}

std::uint64_t Journal::offset(Position position) const
{
    const Position first = begin();
    return head_size + position - (position >= first ? first : head_->former_begin.load(std::memory_order_relaxed));
}

std::optional<Journal::Entry> Journal::read(Position& at) const
{
    constexpr std::size_t most_entries = 4096;
    const std::uint64_t place = offset(at);
    std::string text = file_.read(place, most_entries);
    EntryHead head;
    if (text.size() < sizeof head)
        return {};
    std::memcpy(&head, text.data(), sizeof head);
    const std::uint64_t whole = sizeof head + head.size;
    if (head.position != at || (whole > text.size() && whole > file_.size()))
        return {};
    if (whole > text.size())
        text += file_.read(place + text.size(), whole - text.size());
    text = text.substr(sizeof head, head.size);
    if (text.size() != head.size || head.sum != head.sum_with(text))
        return {};
    at += whole;
    return Entry{std::move(text), head.time};
}

// After a start of the machine only what the disk holds is known: the head may be older or newer than the changes.
void Journal::look_through()
{
    if (std::memcmp(head_->kind, kind, sizeof kind) != 0) // new, or none of ours
        file_.write(0, std::string(head_size + sizeof(EntryHead), '\0'));
    Position first = 0;
    file_.read(head_size + offsetof(EntryHead, position), reinterpret_cast<char*>(&first), sizeof first);
    const Position begin = std::max(head_->begin.load(), first), behind = std::max(begin, head_->end.load());
    head_->begin = begin;
    Position end = begin;
    while (const auto entry = read(end))
        last_time_ = entry->time;
    if (end == begin) // all was safe already
        head_->begin = end = behind;
    head_->applied = head_->begin.load();
    head_->end = end;
}

Journal::Turn::Turn(const Journal& journal) : journal_{journal}, mine_{true}
{
    journal.file_.await(turn_lock, 1, DiskFile::Hold::alone);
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

void Journal::make_room(std::uint64_t end)
{
    if (end <= size_)
        return;
    size_ = file_.size();
    if (end > size_) {
        file_.write(size_, std::string(std::max(growth, end - size_), '\0'));
        file_.flush();
        size_ = end;
    }
}

void Journal::write(const Entry& change)
{
    const Position at = end();
    EntryHead head{change.text.size(), at, change.time, 0};
    head.sum = head.sum_with(change.text);
    const std::uint64_t size = sizeof head + change.text.size();
    make_room(offset(at) + size);
    head_->writing = true;
    file_.write_through(offset(at), {reinterpret_cast<const char*>(&head), sizeof head}, change.text);
    head_->end.store(at + size, std::memory_order_release);
    head_->writing = false;
}

// After a start of the machine it would count, since only the disk is asked then.
void Journal::forget_unfinished()
{
    if (head_->writing.exchange(false))
        file_.write(offset(end()), std::string(sizeof(EntryHead), '\0'));
}

bool Journal::full() const
{
    return end() - begin() > full_size;
}

void Journal::start_anew()
{
    head_->former_begin = begin();
    head_->begin.store(end(), std::memory_order_release);
    if (size_ > 2 * full_size)
        file_.shorten(size_ = 2 * full_size);
}

bool Journal::last_user() const
{
    return file_.hold(use_lock, 1, DiskFile::Hold::alone);
}

}
