/*
 * Finds files by the suite's paths and reads, writes, copies, lists and removes them. A path goes
 * through real_path() or split_path() to the name on the disk; names in listings come back through
 * shown_name(). Whole files are written beside their target by a Replacement and then renamed or
 * linked into place, so a failure before that step leaves the target as it was. Operations that
 * report errors end in outcome(), which turns errno into the number that file_error() returns, so
 * errno must survive until then. set_main_folder() belongs before the other calls: it sets where
 * relative paths start, the umask and the owner of new files.
 */
#include "platform/files/files.h"

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <memory>
#include <tuple>

#include <dirent.h>
#include <dlfcn.h>
#include <fcntl.h>
#include <sys/sendfile.h>
#include <sys/stat.h>
#include <sys/sysmacros.h>
#include <unistd.h>

namespace dorva {

namespace fs = std::filesystem;

namespace {

// A static inside the function exists for its first caller whatever the order of initialisation.
// It is the current folder until set_main_folder() replaces it, and ends with a slash, because
// real_path() puts names directly behind it.
std::string& main_folder_kept()
{
    std::error_code failure;
    static std::string folder = fs::current_path(failure).string() + '/';
    return folder;
}

// What new files must be given, where the main folder differs from this process; -1 where it does not.
uid_t owner_to_give = static_cast<uid_t>(-1);
gid_t group_to_give = static_cast<gid_t>(-1);

std::string (*enterprise_rule)(std::string_view przeds) = nullptr;

// Kind and rights of what has this name on the disk; 0 for nothing.
mode_t mode_of(const std::string& name)
{
    // stat() follows links, so a link that leads nowhere counts as nothing.
    struct stat found;
    return ::stat(name.c_str(), &found) == 0 ? found.st_mode : 0;
}

bool is_plain_file(const std::string& name)
{
    return S_ISREG(mode_of(name));
}

bool is_folder(const std::string& name)
{
    return S_ISDIR(mode_of(name));
}

// A name of the disk as display text; one that has no such form stays as it is and can still be opened.
std::string shown_name(const std::string& name)
{
    if (std::ranges::all_of(name, [](char letter) { return letter > 0; }))
        return name; // almost all, and a folder may hold thousands
    const std::string text = from_utf8(name);
    return to_utf8(text) == name ? text : name;
}

std::string name_on_disk(const std::string& name)
{
    // A name that shown_name() changes is UTF-8 already and must not be converted twice; any other
    // is taken for display text.
    const bool is_already = shown_name(name) != name;
    return is_already ? name : to_utf8(name);
}

Lines sorted_for_display(Lines names)
{
    std::ranges::transform(names, names.begin(), shown_name);
    std::ranges::sort(names);
    return names;
}

// All entries of a folder but . and .., as the disk has them; none when it cannot be read.
Lines entries(const std::string& folder)
{
    Lines names;
    const std::unique_ptr<DIR, int (*)(DIR*)> listing{::opendir(folder.c_str()), ::closedir};
    while (const dirent* entry = listing ? ::readdir(listing.get()) : nullptr)
        if (const std::string_view name = entry->d_name; name != "." && name != "..")
            names.emplace_back(name);
    return names;
}

std::string existing_name(const std::string& folder, const std::string& name)
{
    // The exact spelling costs one stat(); the whole folder is read only when that misses. The
    // folder must end with a slash, as the name is joined to it directly.
    if (mode_of(folder + name))
        return name;
    const std::string wanted = lower(shown_name(name));
    Lines names = entries(folder);
    std::erase_if(names, [&](const std::string& entry) { return lower(shown_name(entry)) != wanted; });
    // Of several entries that differ only in case the smallest is taken, so the choice does not
    // depend on the order in which the disk lists them.
    return names.empty() ? name_on_disk(name) : std::ranges::min(names);
}

// "*" stands for any characters, "?" for one; "*.*" for every name.
bool matches(std::string_view mask, std::string_view name)
{
    if (mask == "*.*")
        return true;
    // After a star the match goes on with the star standing for nothing; at each mismatch it takes
    // one more letter and tries again. Mask "a*b" on "acbb": b fails at c, matches the first b,
    // finds a letter left over, goes back and matches the last b.
    std::size_t m = 0, n = 0, star = mask.npos, resume = 0;
    while (n < name.size()) {
        if (m < mask.size() && mask[m] == '*') {
            star = m++;
            resume = n;
        } else if (m < mask.size() && (mask[m] == '?' || mask[m] == name[n])) {
            ++m;
            ++n;
        } else if (star != mask.npos) {
            m = star + 1;
            n = ++resume;
        } else {
            return false;
        }
    }
    // What is left of the mask must be stars: "a*" takes the name "a", "a?" does not.
    return mask.find_first_not_of('*', m) == mask.npos;
}

struct Place {
    std::string folder, name;
};

Place split_path(std::string_view path)
{
    // The colon counts as an end of the folder too: "C:kasa.txt" gives the folder "C:", which
    // real_path() turns into the main folder, and the name "kasa.txt".
    const auto end = path.find_last_of("\\/:") + 1; // 0 when there is none
    return {real_path(path.substr(0, end)), std::string{path.substr(end)}};
}

// Names on the disk of the plain files that match.
Lines matching_files(const Place& place)
{
    // The mask is tried first, so that only names that fit cost a stat(). The names stay in their
    // disk form, ready to be joined to the folder.
    const std::string mask = lower(place.name);
    Lines names = entries(place.folder);
    std::erase_if(names, [&](const std::string& name) {
        return !matches(mask, lower(shown_name(name))) || !is_plain_file(place.folder + name);
    });
    return names;
}

// Overwritten by each outcome(), so it has to be read before the next file operation.
int last_error = 0;

int error_number(int system_error)
{
    // A system error without an entry here becomes 31.
    constexpr std::pair<int, int> numbers[]{
        {ENOENT, 2}, {ENOTDIR, 3}, {EACCES, 5},  {EPERM, 5}, {EEXIST, 5},   {EISDIR, 5},
        {EROFS, 19}, {ENOSPC, 29}, {EDQUOT, 29}, {EIO, 30},  {ETXTBSY, 32}, {ELOOP, 5},
    };
    const auto found = std::ranges::find(numbers, system_error, &std::pair<int, int>::first);
    return found != std::end(numbers) ? found->second : 31;
}

// Notes why an operation failed.
bool outcome(bool well)
{
    last_error = well ? 0 : error_number(errno);
    return well;
}

// For failures found by a check and not by a system call, which leave no errno of their own.
bool refused(int system_error)
{
    errno = system_error;
    return outcome(false);
}

// Nothing is written through a symbolic link: one operator could plant a link to overwrite another's private files.
class OpenFile {
public:
    // O_NOFOLLOW makes the open fail with ELOOP, number 5, when the last part of the name is a
    // link; reading still follows links. The umask from set_main_folder() cuts the 0666 down.
    OpenFile(const std::string& name, int mode)
        : descriptor_{::open(name.c_str(), mode | O_CLOEXEC | (mode & O_WRONLY ? O_NOFOLLOW : 0), 0666)}
    {
        if (descriptor_ < 0 && (mode & O_CREAT) && errno == ENOENT)
            errno = ENOTDIR; // its folder is missing
        if (descriptor_ >= 0 && (mode & O_CREAT))
            share_with_operators(name);
    }
    ~OpenFile()
    {
        // close() may change errno, and create() destroys its file before its caller gets to
        // outcome().
        const int reason = errno;
        if (descriptor_ >= 0)
            ::close(descriptor_);
        errno = reason;
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    explicit operator bool() const { return descriptor_ >= 0; }
    int descriptor() const { return descriptor_; }

    bool write(std::string_view text)
    {
        // write() may take only part: of 10 bytes with 4 written, the other 6 go into the next
        // round. An interrupted call returns -1, counts as 0 bytes and is repeated.
        while (!text.empty()) {
            const auto written = ::write(descriptor_, text.data(), text.size());
            if (written < 0 && errno != EINTR)
                return false;
            text.remove_prefix(static_cast<std::size_t>(std::max<ssize_t>(written, 0)));
        }
        return true;
    }

private:
    int descriptor_;
};

// A new file beside the one whose place it will take, hidden from listings; without replace() or add() it vanishes.
class Replacement {
public:
    // For "/d/kasa.txt" in process 120 the temporary name is "/d/.kasa.txt.p120". It lies in the
    // target's own folder because rename() and link() do not work across file systems.
    explicit Replacement(const std::string& target)
        : target_{target}, name_{std::string{target}.insert(target.rfind('/') + 1, ".") + '.' + process_name()},
          file_{cleared(name_), O_WRONLY | O_CREAT | O_EXCL}
    {
    }
    ~Replacement()
    {
        const int reason = errno;
        if (!done_)
            ::unlink(name_.c_str());
        errno = reason;
    }
    Replacement(const Replacement&) = delete;
    Replacement& operator=(const Replacement&) = delete;

    OpenFile& file() { return file_; }

    bool replace()
    {
        const mode_t old = mode_of(target_);
        if (old && !S_ISREG(old)) { // a device or a folder
            errno = EACCES;
            return false;
        }
        // rename() asks only for rights to the folder, so without access() a write-protected file
        // would be replaced. The new file takes over the old one's rights; 07777 leaves out the
        // bits for its kind.
        if (old && (::access(target_.c_str(), W_OK) != 0 || ::fchmod(file_.descriptor(), old & 07777) != 0))
            return false;
        // The content must reach the disk before the name changes, or a power cut could leave the
        // name with incomplete content in place of the old file.
        return done_ = ::fsync(file_.descriptor()) == 0 && ::rename(name_.c_str(), target_.c_str()) == 0;
    }

    // done_ stays false, so the destructor removes the temporary name, while the file lives on
    // under the target's name.
    bool add() { return ::link(name_.c_str(), target_.c_str()) == 0; } // false when there is one

private:
    static const std::string& cleared(const std::string& name) // a dead process with the same id may have left such a file
    {
        ::unlink(name.c_str());
        return name;
    }

    // Members are initialised in this order, and file_ opens name_, so name_ must stay before it.
    std::string target_, name_;
    OpenFile file_;
    bool done_ = false;
};

// A new file: whole, or none.
bool create(const std::string& name, std::string_view text, bool flushed = false)
{
    // The target's name appears only with add(), after all the text is written. When the name is
    // taken, errno is EEXIST, which copy_missing() relies on.
    Replacement created{name};
    return created.file() && created.file().write(text) && (!flushed || ::fsync(created.file().descriptor()) == 0) &&
           created.add();
}

}

void set_main_folder(std::string_view folder)
{
    // An absolute folder replaces the ".", a relative one is taken from the current folder, and
    // the empty last part adds the final slash.
    const std::string name = fs::absolute(fs::path{"."} / folder / "").lexically_normal().string();
    main_folder_kept() = name;
    struct stat found;
    const bool exists = ::stat(name.c_str(), &found) == 0;
    // New files get no rights for group and others that the folder lacks: mode 0770 gives the
    // umask 007, so files are made with 0660. The owner's rights are never cut.
    if (exists)
        ::umask(~found.st_mode & 077);
    // Only root may give files away, so other users leave the owner alone; -1 tells lchown() to
    // change nothing.
    owner_to_give = exists && ::geteuid() == 0 && found.st_uid != 0 ? found.st_uid : static_cast<uid_t>(-1);
    group_to_give = exists && found.st_gid != ::getegid() ? found.st_gid : static_cast<gid_t>(-1);
}

// The system refuses a group that the user is not in; such a user works by the rights of all others, which the file has too.
void share_with_operators(const std::string& name)
{
    // The final slash of the main folder keeps a neighbour out: "/dane2/x" does not start with
    // "/dane/".
    const bool differs = owner_to_give != static_cast<uid_t>(-1) || group_to_give != static_cast<gid_t>(-1);
    if (differs && name.starts_with(main_folder()))
        std::ignore = ::lchown(name.c_str(), owner_to_give, group_to_give);
}

std::string main_folder()
{
    return main_folder_kept();
}

std::string program_folder()
{
    std::error_code failure;
    return fs::read_symlink("/proc/self/exe", failure).parent_path().string() + '/';
}

std::string templates_folder()
{
    // The address of a function from here leads to the library that holds it, wherever that is
    // installed, and not to the running program. canonical() throws when the path does not exist.
    Dl_info library{};
    ::dladdr(reinterpret_cast<const void*>(&is_plain_file), &library);
    return (fs::canonical(library.dli_fname).parent_path() / "dorva-templates/").string();
}

std::string real_path(std::string_view path)
{
    // Without its drive "C:\DANE" is the absolute "/DANE", while "C:DANE" is relative and lands in
    // the main folder.
    if (path.size() > 1 && path[1] == ':')
        path.remove_prefix(2);
    std::string wanted = replaced(std::string{path}, "\\", "/");
    if (!wanted.starts_with('/'))
        wanted.insert(0, main_folder());
    if (mode_of(wanted))
        return wanted;

    // Builds the path level by level, looking up each part in the folder found so far. Below a
    // level that does not exist nothing can be found, so the remaining parts become new names.
    std::string found;
    for (const auto& part : split(wanted, "/"))
        found += (part.empty() ? part : existing_name(found, part)) + '/';
    if (!wanted.ends_with('/'))
        found.pop_back();
    return found;
}

std::string as_folder(std::string path)
{
    if (!blank(path) && !path.ends_with('\\') && !path.ends_with('/'))
        path += '\\';
    return path;
}

std::string enterprise_folder(std::string_view przeds)
{
    return enterprise_rule ? enterprise_rule(przeds) : std::string{};
}

void set_enterprise_folder(std::string (*rule)(std::string_view przeds))
{
    enterprise_rule = rule;
}

std::optional<std::string> read_file(std::string_view path)
{
    const OpenFile file{real_path(path), O_RDONLY};
    struct stat found;
    if (!outcome(file && ::fstat(file.descriptor(), &found) == 0))
        return {};
    std::string text(static_cast<std::size_t>(found.st_size) + 1, '\0'); // one more, so that the end is seen at once
    std::size_t used = 0;
    while (true) {
        const auto got = ::read(file.descriptor(), text.data() + used, text.size() - used);
        if (got < 0 && errno == EINTR)
            continue;
        if (!outcome(got >= 0))
            return {};
        if (got == 0)
            break;
        used += static_cast<std::size_t>(got);
        // The size from fstat() is only a first guess: files under /proc report 0, and the buffer
        // then grows from 1 to 2, 4 and so on.
        if (used == text.size())
            text.resize(2 * used);
    }
    text.resize(used);
    return text;
}

std::optional<Lines> read_lines(std::string_view path)
{
    const auto text = read_file(path);
    if (!text)
        return {};
    Lines lines = split(*text, "\n");
    for (auto& line : lines)
        if (line.ends_with('\r'))
            line.pop_back();
    return lines;
}

bool write_file(std::string_view path, std::string_view text)
{
    Replacement written{real_path(path)};
    return outcome(written.file() && written.file().write(text) && written.replace());
}

bool write_lines(std::string_view path, const Lines& lines)
{
    std::string text;
    for (const auto& line : lines)
        text += line + "\r\n";
    return write_file(path, text);
}

bool append_to_file(std::string_view path, std::string_view text)
{
    // Writes into the file itself, not a Replacement; O_APPEND puts each write at the end as it is
    // at that moment.
    OpenFile file{real_path(path), O_WRONLY | O_CREAT | O_APPEND};
    return outcome(file && file.write(text));
}

bool create_new_file(std::string_view path, std::string_view text)
{
    return outcome(create(real_path(path), text, !text.empty()));
}

bool file_exists(std::string_view path)
{
    return is_plain_file(real_path(path));
}

bool folder_exists(std::string_view path)
{
    return is_folder(real_path(path));
}

std::string file_system_of(std::string_view path)
{
    struct stat found;
    if (::stat(real_path(path).c_str(), &found) != 0)
        return {};
    // The spaces around the number keep " 8:1 " from being found within " 18:1 ". It must stand
    // before the " - ", behind which the type follows.
    const std::string device = ' ' + std::to_string(major(found.st_dev)) + ':' + std::to_string(minor(found.st_dev)) + ' ';
    constexpr std::string_view before_type = " - ";
    for (const std::string& mount : read_lines("/proc/self/mountinfo").value_or(Lines{}))
        if (const auto type = mount.find(before_type); mount.find(device) < type && type != mount.npos)
            return split(part(mount, type + before_type.size()), " ").front();
    return {};
}

bool copy_file(std::string_view from, std::string_view to, Existing existing)
{
    const OpenFile source{real_path(from), O_RDONLY};
    if (!outcome(static_cast<bool>(source)))
        return false;
    const std::string target = real_path(to);
    if (existing == Existing::refuse && mode_of(target))
        return refused(EEXIST);
    Replacement copy{target};
    if (!outcome(static_cast<bool>(copy.file())))
        return false;
    ssize_t copied;
    // One call copies at most 1 GiB and moves both positions on, so larger files take several
    // rounds; 0 means the end of the source, -1 a failure.
    do
        copied = ::sendfile(copy.file().descriptor(), source.descriptor(), nullptr, 1 << 30);
    while (copied > 0);
    return outcome(copied == 0 && copy.replace());
}

bool copy_missing(std::string_view from, std::string_view to)
{
    const std::string name = real_path(to);
    if (is_plain_file(name))
        return outcome(true);
    const auto content = read_file(from);
    const std::string_view folder = to.substr(0, to.find_last_of("\\/") + 1);
    // The folder is checked only once there is content to write. After make_folders() succeeds the
    // second pass finds the folder and goes on to create().
    if (content && !folder_exists(folder))
        return make_folders(folder) && copy_missing(from, to);
    // A file that appeared since the check above counts as success and is left alone.
    return content && outcome(create(name, *content) || errno == EEXIST);
}

bool flush_files()
{
    // syncfs() covers the whole file system that holds the main folder, not copies made on another
    // one.
    const OpenFile folder{main_folder(), O_RDONLY | O_DIRECTORY};
    return outcome(folder && ::syncfs(folder.descriptor()) == 0);
}

bool move_file(std::string_view from, std::string_view to)
{
    const std::string source = real_path(from);
    if (::rename(source.c_str(), real_path(to).c_str()) == 0)
        return outcome(true);
    // Across file systems the source is removed only after its copy is complete.
    return errno == EXDEV ? copy_file(from, to) && outcome(::unlink(source.c_str()) == 0) : outcome(false);
}

bool remove_files(std::string_view path_or_mask)
{
    const Place place = split_path(path_or_mask);
    const bool is_mask = place.name.find_first_of("*?") != place.name.npos;
    // Clears the last error first. A failure does not stop the loop, so the remaining files are
    // still tried.
    bool all = outcome(true);
    for (const auto& name : is_mask ? matching_files(place) : Lines{existing_name(place.folder, place.name)})
        if (::unlink((place.folder + name).c_str()) != 0 && errno != ENOENT)
            all = outcome(false);
    return all;
}

int file_error()
{
    return last_error;
}

bool make_folders(std::string_view path)
{
    std::error_code failure;
    const std::string name = real_path(path);
    Lines missing;
    // Gathered before anything is made, since only new levels may get another owner, group and
    // rights. The walk up ends at the root at the latest.
    for (fs::path level = name; !mode_of(level); level = level.parent_path())
        missing.push_back(level);
    fs::create_directories(name, failure);
    for (const std::string& made : missing) {
        share_with_operators(made);
        if (made.starts_with(main_folder())) // what outside programs write there gets the folder's group too
            ::chmod(made.c_str(), mode_of(made) | S_ISGID);
    }
    // What counts is that the folder is there, even if another program made it meanwhile.
    return is_folder(name) ? outcome(true) : refused(failure.value());
}

bool remove_folder(std::string_view path)
{
    return outcome(::rmdir(real_path(path).c_str()) == 0);
}

Lines files_like(std::string_view mask)
{
    Lines names = matching_files(split_path(mask));
    // Hides the temporary files of a Replacement, whose names start with a dot.
    std::erase_if(names, [](const std::string& name) { return name.starts_with('.'); });
    return sorted_for_display(std::move(names));
}

Lines folders_in(std::string_view folder)
{
    const std::string parent = real_path(folder) + '/';
    Lines names = entries(parent);
    std::erase_if(names, [&](const std::string& name) { return !is_folder(parent + name); });
    return sorted_for_display(std::move(names));
}

Lines files_below(std::string_view folder)
{
    const std::string top{folder};
    // The star goes directly behind the folder, hence the final separator. Each level puts its
    // folder name in front of what the level below returns: "b.txt" in "a" becomes "a\b.txt".
    Lines files = files_like(top + "*");
    for (const std::string& name : folders_in(top))
        for (const std::string& file : files_below(top + name + '\\'))
            files.push_back(name + '\\' + file);
    return files;
}

std::string process_name()
{
    return 'p' + std::to_string(::getpid());
}

}
