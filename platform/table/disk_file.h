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

private:
    std::string path_;
    int descriptor_;
};

// "Nie moz.na otworzyc' pliku X: no such file": for the user.
[[noreturn]] void refuse(const std::string& what, const std::string& path);

}
