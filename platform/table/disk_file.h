// An open file of the table layer. What the disk refuses becomes a TableError.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace dorva::detail {

class DiskFile {
public:
    explicit DiskFile(std::string path);                                   // an existing one
    static void create(const std::string& path, std::string_view content); // replaces an old one
    ~DiskFile();
    DiskFile(const DiskFile&) = delete;
    DiskFile& operator=(const DiskFile&) = delete;

    const std::string& path() const { return path_; }
    int descriptor() const { return descriptor_; }
    std::uint64_t size() const;
    std::size_t read(std::uint64_t offset, char* target, std::size_t length) const; // as much as there is
    std::string read(std::uint64_t offset, std::size_t length) const;
    void write(std::uint64_t offset, std::string_view bytes);

    // Locks of bytes, which need not exist. They belong to this object and vanish with it, also when the process dies;
    // every other object is a stranger.
    enum class Hold { none, shared, alone };
    bool hold(std::uint64_t from, std::uint64_t count, Hold how) const; // false when a stranger is in the way

private:
    std::string path_;
    int descriptor_;
};

// "Nie moz.na otworzyc' pliku X: no such file": for the user.
[[noreturn]] void refuse(const std::string& what, const std::string& path);

}
