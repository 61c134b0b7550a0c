// A program of the build in a terminal of its own, a pseudo one, with keys typed into it.
#pragma once

#include <gtest/gtest.h>

#include <array>
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include <fcntl.h>
#include <poll.h>
#include <pty.h>
#include <sys/ioctl.h>
#include <sys/wait.h>
#include <unistd.h>

// Holds the controlling end of the terminal and the process id of the child. Either is -1 once it
// has been closed or reaped, which keeps the destructor from doing it twice. Output is consumed as
// it is read: what one wait has taken, the next one does not see.
class RealProgram {
public:
    RealProgram(const std::string& name, std::vector<std::string> arguments, winsize size = {25, 80, 0, 0})
    {
        // The program is looked for beside the running test executable, whatever the current
        // folder is.
        const std::string path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / name;
        arguments.insert(arguments.begin(), path);
        // These pointers lead into the strings of arguments, so they are collected after the path
        // has been inserted. execv needs the closing null pointer.
        std::vector<char*> words;
        for (std::string& argument : arguments)
            words.push_back(argument.data());
        words.push_back(nullptr);
        // The child sees 0 here, with the new terminal as its standard input, output and error.
        child_ = forkpty(&terminal_, nullptr, nullptr, &size);
        if (child_ == 0) {
            setenv("TERM", "xterm-256color", 1);
            execv(path.c_str(), words.data());
            // Reached only when execv fails. _exit leaves the copied state of the test process
            // alone: no destructors, no flushing of its buffers.
            _exit(127);
        }
    }
    ~RealProgram()
    {
        hang_up();
        if (child_ > 0) {
            kill(child_, SIGKILL);
            // Collects the killed child, so that no zombie stays behind.
            waitpid(child_, nullptr, 0);
        }
    }
    RealProgram(const RealProgram&) = delete;
    RealProgram& operator=(const RealProgram&) = delete;

    void type(std::string_view bytes)
    {
        EXPECT_EQ(write(terminal_, bytes.data(), bytes.size()), static_cast<ssize_t>(bytes.size()));
    }

    // Until the program has written a text; how long that took, or a failure.
    std::chrono::milliseconds wait_for(std::string_view text)
    {
        using std::chrono::steady_clock;
        const auto begin = steady_clock::now();
        std::string output;
        // The short polls let the limit of 10 seconds be checked even while the program is silent.
        while (steady_clock::now() - begin < std::chrono::seconds{10}) {
            pollfd source{terminal_, POLLIN, 0};
            std::array<char, 4096> bytes;
            if (poll(&source, 1, 100) <= 0)
                continue;
            const auto count = read(terminal_, bytes.data(), bytes.size());
            // On Linux reading fails once the program has closed its end, so an ended program does
            // not cost the full limit.
            if (count <= 0)
                break;
            output.append(bytes.data(), static_cast<std::size_t>(count));
            // Searches all output so far, since a text may be split between two reads.
            if (output.find(text) != output.npos)
                return std::chrono::duration_cast<std::chrono::milliseconds>(steady_clock::now() - begin);
        }
        ADD_FAILURE() << text << " does not appear in\n" << output;
        return {};
    }

    // What the program writes until it has taken all that was typed and sleeps; none when it has ended or hangs.
    std::optional<std::string> output_until_idle()
    {
        using std::chrono::steady_clock;
        std::string output;
        for (const auto begin = steady_clock::now(); steady_clock::now() - begin < std::chrono::seconds{60};) {
            // A program found asleep with no keys left has already written its answer, so an empty
            // poll after that means there is no more. Looking at the output first would miss what
            // was written in between.
            const bool idle = !has_unread_keys() && sleeps(); // in this order, and before the look at its output
            pollfd source{terminal_, POLLIN, 0};
            // No waiting when idle; otherwise 1 ms, so that the state is soon looked at again.
            if (poll(&source, 1, idle ? 0 : 1) > 0) {
                std::array<char, 4096> bytes;
                const auto count = read(terminal_, bytes.data(), bytes.size());
                if (count <= 0)
                    break;
                output.append(bytes.data(), static_cast<std::size_t>(count));
            } else if (idle)
                return output;
        }
        return {};
    }

    // The kernel tells the foreground program of a changed size with SIGWINCH.
    void resize(winsize size) { ioctl(terminal_, TIOCSWINSZ, &size); }
    void signal(int number) { kill(child_, number); }
    void signal_started(int number) // to the program that this one has started
    {
        const std::string id = std::to_string(child_);
        pid_t started = 0;
        std::ifstream{"/proc/" + id + "/task/" + id + "/children"} >> started;
        // Process id 0 would send the signal to the test's own process group.
        ASSERT_GT(started, 0);
        kill(started, number);
    }
    void hang_up()
    {
        // The exchange makes a second call harmless, such as the destructor's after a test has
        // hung up itself.
        if (terminal_ >= 0)
            close(std::exchange(terminal_, -1));
    }

    int exit_code() // -1 when it does not end by itself
    {
        // 200 rounds of 50 ms, about 10 seconds. An end by a signal gives -1 too.
        for (int i = 0; i < 200; ++i) {
            int status = 0;
            if (waitpid(child_, &status, WNOHANG) == child_) {
                // The id is free for other processes now, so the destructor must not signal it.
                child_ = -1;
                return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
            }
            usleep(50'000);
        }
        return -1;
    }

private:
    bool has_unread_keys() const
    {
        // Opens the program's end of the terminal, where typed bytes stay readable until the
        // program takes them. O_NOCTTY keeps it from becoming the test's controlling terminal.
        pollfd its_end{ioctl(terminal_, TIOCGPTPEER, O_RDONLY | O_NOCTTY), POLLIN, 0};
        const bool unread = poll(&its_end, 1, 0) > 0;
        close(its_end.fd);
        return unread;
    }

    bool sleeps() const
    {
        std::string status;
        std::getline(std::ifstream{"/proc/" + std::to_string(child_) + "/stat"}, status);
        // The state letter follows the name in parentheses; S is an interruptible sleep. A
        // vanished process leaves the text empty, which counts as not sleeping.
        return status.find(") S ") != status.npos;
    }

    int terminal_ = -1;
    pid_t child_ = -1;
};
