// Several processes that use the tables at once. The calling process must have none open.
#pragma once

#include "platform/table/table.h"

#include <chrono>
#include <functional>
#include <stdexcept>
#include <thread>
#include <utility>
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
        close_tables();
        process_ = ::fork();
        if (process_ == 0) {
            bool well = false;
            try {
                well = work();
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

// A station that keeps what it has taken: its work calls hold(), which comes back when the station is released.
class HoldingStation {
public:
    using Hold = std::function<bool()>;
    explicit HoldingStation(const std::function<bool(const Hold& hold)>& work)
        : station_{[&] {
              char byte = 'x';
              return work([&] { return ::write(holds_.ends[1], &byte, 1) == 1 && ::read(released_.ends[0], &byte, 1) == 1; });
          }}
    {
        char byte;
        ::close(std::exchange(holds_.ends[1], -1));
        if (::read(holds_.ends[0], &byte, 1) != 1)
            throw std::runtime_error{"the station has ended"};
    }

    bool release() { return ::write(released_.ends[1], "x", 1) == 1 && station_.ends_well(); }

private:
    struct Pipe {
        int ends[2];
        Pipe()
        {
            if (::pipe(ends) != 0)
                throw std::runtime_error{"no pipe"};
        }
        ~Pipe()
        {
            ::close(ends[0]);
            ::close(ends[1]);
        }
    } holds_, released_;
    Station station_;
};

}
