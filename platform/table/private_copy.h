// Only a file named ".dbf" opens as a table, and only in a folder that can be written to. Any other is read from a copy.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

// Not for use inside a change: at its end all tables are closed.
class PrivateCopy {
public:
    PrivateCopy(std::string_view file, std::string_view table_name);
    ~PrivateCopy();
    PrivateCopy(const PrivateCopy&) = delete;
    PrivateCopy& operator=(const PrivateCopy&) = delete;

    explicit operator bool() const { return is_made_; }
    const std::string& folder() const { return folder_; } // for a cursor on the copy

private:
    std::string folder_;
    bool is_made_;
};

}
