/*
 * Replays power failures against a folder of tables. While a run of payments works on them, a
 * recorder hooked into the watched disk keeps the contents that the files might still have on the
 * disk. Each recorded moment is then laid out as a cut could leave it, the tables are opened on
 * the result, and the number of payments is compared with what had been acknowledged. The recovery
 * is recorded in the same way, so that a second cut can strike inside it.
 */
#include "platform/table/internal/journal.h"
#include "platform/table/upkeep.h"
#include "tests/table/recovery/books.h"

#include <map>
#include <random>

namespace dorva::test {
namespace {

namespace fs = std::filesystem;

// What each file has held since it was last flushed, the flushed content first.
using Versions = std::vector<std::shared_ptr<const std::string>>;
using Files = std::map<std::string, Versions>;

struct Moment {
    Files files;
    int acknowledged;
};

// Notes a moment after every write and flush in a folder, for as long as it lives.
class Recorder {
public:
    Recorder(const fs::path& folder, Files flushed) : folder_{folder}, files_{std::move(flushed)}
    {
        disk.has_done = [this](const DiskCall& call) { note(call); };
    }
    ~Recorder() { disk.has_done = {}; }

    void acknowledge() { moments.push_back({files_, ++acknowledged_}); }

    std::vector<Moment> moments;

private:
    void note(const DiskCall& call)
    {
        const fs::path path = call.path();
        if (path.parent_path() != folder_ || path.string().ends_with("-shm"))
            return;
        std::erase_if(files_, [&](const auto& file) { return !exists(folder_ / file.first); });
        std::string now(file_size(path), '\0');
        ASSERT_EQ(::pread(call.descriptor, now.data(), now.size(), 0), std::ssize(now));
        Versions& versions = files_.try_emplace(path.filename(), Versions{std::make_shared<std::string>()}).first->second;
        versions.push_back(std::make_shared<std::string>(now));
        moments.push_back({files_, acknowledged_}); // a flush may be cut short too
        // A flush leaves one possible content. With f flushed and then a and b written, the
        // versions are f, a, b; the flush adds b once more, the moment above is noted, and only b
        // remains.
        if (call.kind == DiskCall::Kind::flush)
            versions = {versions.back()};
        else if (call.kind == DiskCall::Kind::write_through)
            for (auto& version : versions) {
                // Only the written range has surely reached the disk, so it is patched into every
                // version, while their other bytes stay in doubt. A version of 100 bytes patched
                // with 24 bytes at 4096 grows to 4120, with zeros between. The patch goes into a
                // new string because noted moments share the old one.
                std::string patched = *version;
                patched.resize(std::max(patched.size(), call.offset + call.size));
                version = std::make_shared<std::string>(patched.replace(call.offset, call.size, now, call.offset, call.size));
            }
    }

    fs::path folder_;
    Files files_;
    int acknowledged_ = 0;
};

enum class Kept { only_flushed, some_files, some_sectors };

// What the disk holds when the power fails.
Files after_cut(const Files& files, Kept kept, std::mt19937& random)
{
    constexpr std::size_t sector = 512;
    Files left;
    for (const auto& [name, versions] : files) {
        const auto any = [&]() -> const std::string& {
            return *versions[kept == Kept::only_flushed ? 0 : random() % versions.size()];
        };
        std::string bytes = any();
        for (std::size_t at = 0; kept == Kept::some_sectors && at < bytes.size(); at += sector) {
            const std::string& version = any();
            // A version may end before this sector does. With 1200 bytes to fill, a version of 700
            // gives 188 bytes at 512 and resize() adds 324 zeros; the last piece, at 1024, is cut
            // to 176.
            std::string piece = version.substr(std::min(at, version.size()), sector);
            piece.resize(std::min(sector, bytes.size() - at));
            bytes.replace(at, piece.size(), piece);
        }
        left[name] = {std::make_shared<std::string>(std::move(bytes))};
    }
    return left;
}

class PowerCuts : public Books {
protected:
    PowerCuts() { detail::Journal::round_size = 4000; }
    ~PowerCuts() override { detail::Journal::round_size = round_size_; }

    Files files_in_folder() const
    {
        Files files;
        for (const fs::path& path : fs::directory_iterator{folder.path()})
            files[path.filename()] = {std::make_shared<std::string>(content(path))};
        return files;
    }

    static void start_on(const Files& files, const fs::path& place)
    {
        close_tables();
        for (const fs::path& path : fs::directory_iterator{place})
            if (!files.contains(path.filename()))
                remove(path);
        for (const auto& [name, versions] : files)
            std::ofstream{place / name, std::ios::binary} << *versions.front();
        set_main_folder(place.string());
    }

private:
    // Initialized before the constructor's body lowers round_size, so it holds the former value
    // for the destructor to put back.
    const std::uint64_t round_size_ = detail::Journal::round_size;
};

// The run passes several rounds of the journal, builds an index, packs and adopts a table, and closes.
TEST_F(PowerCuts, LeaveEveryAcknowledgedChangeAndNoHalfOne)
{
    constexpr int changes = 7;
    remove(folder.path() / "PAYMENT.cdx");
    std::vector<Moment> moments;
    {
        Recorder run{folder.path(), files_in_folder()};
        Payment removed;
        for (int i = 1; i <= changes; ++i) {
            ASSERT_TRUE(pay());
            run.acknowledge();
            // This change appends and erases the same record, so it is not acknowledged and the
            // count of payments must not show it.
            if (i == 2) {
                Transaction change;
                ASSERT_TRUE(change.append(removed));
                change.erase(removed);
                ASSERT_TRUE(change.commit());
            }
            if (i == 5) {
                ASSERT_TRUE(pack(removed));
            }
        }
        ASSERT_EQ(payments(), changes);
        close_tables();
        moments = std::move(run.moments);
    }
    ASSERT_GT(moments.size(), 100u);

    const MainFolder copy;
    std::mt19937 random{static_cast<unsigned>(GTEST_FLAG_GET(random_seed))}; // --gtest_random_seed tries other states
    for (std::size_t i = 0; i < moments.size(); ++i)
        for (const Kept kept : {i % 2 ? Kept::only_flushed : Kept::some_files, Kept::some_sectors}) {
            SCOPED_TRACE("moment " + std::to_string(i) + ", kind " + std::to_string(static_cast<int>(kept)));
            const fs::path place = random() % 2 ? folder.path() : copy.path();
            const Files left = after_cut(moments[i].files, kept, random);
            start_on(left, place);
            Recorder recovery{place, left};
            const int found = payments();
            // Stops the recording before start_on() closes the tables again: a write noted then
            // could move the moments in memory, and `second` refers to one of them.
            disk.has_done = {};
            // With 3 acknowledged, 3 or 4 may be found: the fourth change may have been whole on
            // the disk before its commit returned.
            ASSERT_TRUE(found == moments[i].acknowledged || found == moments[i].acknowledged + 1) << found;

            if (kept == Kept::some_sectors) {
                const Moment& second = recovery.moments.at(random() % recovery.moments.size());
                start_on(after_cut(second.files, kept, random), place);
                ASSERT_EQ(payments(), found) << "after a second cut";
            }
            ASSERT_EQ(reported, "");
        }
    close_tables();
}

}
}
