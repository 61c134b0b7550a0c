// Files seen through memory, which spares a call of the system for every read. When another program shortens such a file
// meanwhile, what is gone is an answer and no crash.
#pragma once

#include <cstddef>
#include <cstdint>

namespace dorva::detail {

class DiskFile;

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

// The first page of a file, which processes write to together; a process has one at a time. When the file is emptied, a page
// of zeros that nobody else sees takes its place.
class SharedPage {
public:
    explicit SharedPage(const DiskFile& file);
    ~SharedPage();
    SharedPage(const SharedPage&) = delete;
    SharedPage& operator=(const SharedPage&) = delete;

    void* bytes() const { return bytes_; }
    bool lost() const; // as far as the uses of the page until now have shown

private:
    void* bytes_;
};

}
