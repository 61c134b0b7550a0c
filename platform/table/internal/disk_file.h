// An open file of the table layer. What the disk refuses becomes a TableError. The name must not be a symbolic link: one
// operator could plant a link to overwrite another's private files.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct stat;

namespace dorva::detail {

class DiskFile {
public:
    enum class Missing { refuse, create };
    explicit DiskFile(std::string path, Missing missing = Missing::refuse);
    static bool create(const std::string& path, std::string_view content); // whole at once; false when there is one already
    ~DiskFile();
    DiskFile(const DiskFile&) = delete;
    DiskFile& operator=(const DiskFile&) = delete;

    const std::string& path() const { return path_; }
    int descriptor() const { return descriptor_; }
    std::uint64_t size() const;
    bool removed() const;         // it has lost its name since it was opened
    void expect_in_place() const; // throws when its name leads to another file by now, or to none
    std::size_t read(std::uint64_t offset, char* target, std::size_t length) const; // as much as there is
    std::string read(std::uint64_t offset, std::size_t length) const;
    void write(std::uint64_t offset, std::string_view bytes);
    void expect_room(std::uint64_t size); // throws when the disk is too full for a file of that size
    void flush() const;                   // it is safe on the disk
    void flush_name() const;              // so is its entry in its folder
    // These bytes are safe on the disk afterwards, whatever becomes of the rest of the file.
    void write_through(std::uint64_t offset, std::string_view head, std::string_view text);
    void shorten(std::uint64_t size);

    std::int64_t time() const; // of its last change, in nanoseconds

    // Locks of bytes, which need not exist. They belong to this object and vanish with it, also when the process dies;
    // every other object is a stranger.
    enum class Hold { none, shared, alone };
    bool hold(std::uint64_t from, std::uint64_t count, Hold how) const; // false when a stranger is in the way

private:
    using Identity = std::array<std::uint64_t, 3>; // device and number
    static std::optional<Identity> identity_of(int descriptor, const char* name);
    struct stat status() const;

    std::string path_;
    int descriptor_;
    std::uint64_t roomy_ = 0;
    mutable std::optional<Identity> identity_; // asked when it is first needed
};

std::int64_t nanoseconds_now(); // by the clock that files take their time from

std::string reason(int error); // a value of errno, in the user's words

// Throws a TableError that tells the user what failed, with which file, and the reason that errno gives.
[[noreturn]] void refuse(const std::string& what, const std::string& path);
[[noreturn]] void refuse_replaced(const std::string& path); // what this process has open is no longer the installation's file

}
