// A file seen through memory, which spares a call of the system for every read. When another program shortens the file
// meanwhile, what is gone is an answer and no crash.
#pragma once

#include <cstddef>
#include <cstdint>

namespace dorva::detail {

class FileView {
public:
    FileView(int descriptor, std::uint64_t size);
    ~FileView();
    FileView(const FileView&) = delete;
    FileView& operator=(const FileView&) = delete;

    bool reaches(std::uint64_t end) const { return end <= size_; }           // it does not grow with the file
    bool read(std::uint64_t offset, char* target, std::size_t length) const; // false when something is missing

private:
    const char* bytes_;
    std::uint64_t size_;
};

}
