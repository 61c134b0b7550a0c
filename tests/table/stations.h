// Several processes that use the tables at once. The calling process must have none open.
#pragma once

#include "platform/table/table.h"

#include <chrono>
#include <functional>
#include <thread>
#include <vector>

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

namespace dorva::test {

class Station {
public:
    // A child process that ends well when `work` returns true.
    explicit Station(const std::function<bool()>& work)
    {
        // Closed before the fork, because an SQLite connection must not be carried into a child
        // process.
        close_tables();
        process_ = ::fork();
        if (process_ == 0) {
            bool well = false;
            try {
                well = work();
                // Needed here because _exit() runs no exit handlers and no destructors of static
                // objects.
                close_tables();
            } catch (const std::exception& failure) {
                ::fprintf(stderr, "station: %s\n", failure.what());
            }
            ::_exit(well ? 0 : 1);
        }
    }
    Station(Station&& other) : process_{std::exchange(other.process_, 0)} {}
    Station& operator=(Station&& other)
    {
        // The former process goes to `other`, whose destructor kills it; when `other` is a
        // temporary, that is at the end of the statement.
        std::swap(process_, other.process_);
        return *this;
    }
    ~Station() { kill(); }

    void kill()
    {
        if (process_ > 0) {
            ::kill(process_, SIGKILL);
            ::waitpid(std::exchange(process_, 0), nullptr, 0);
        }
    }

    // False when it failed or takes longer.
    bool ends_well(std::chrono::seconds limit = std::chrono::seconds{60})
    {
        const auto end = std::chrono::steady_clock::now() + limit;
        int status = 0;
        while (process_ > 0 && std::chrono::steady_clock::now() < end) {
            if (::waitpid(process_, &status, WNOHANG) == process_) {
                // The child has been reaped, so its number may be given to another process; zero
                // keeps kill() from signalling that one.
                process_ = 0;
                return WIFEXITED(status) && WEXITSTATUS(status) == 0;
            }
            std::this_thread::sleep_for(std::chrono::milliseconds{1});
        }
        return false;
    }

private:
    pid_t process_;
};

}
