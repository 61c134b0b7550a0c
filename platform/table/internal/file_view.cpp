#include "platform/table/internal/file_view.h"

#include <atomic>
#include <cstring>

#include <setjmp.h>
#include <signal.h>
#include <sys/mman.h>

namespace dorva::detail {

namespace {

sigjmp_buf* volatile reading = nullptr; // where to go on when a page is gone

void page_is_gone(int signal)
{
    if (reading)
        ::siglongjmp(*reading, 1);
    ::signal(signal, SIG_DFL); // none of ours: it comes again
}

void be_told_of_missing_pages()
{
    struct sigaction action = {};
    action.sa_handler = page_is_gone;
    action.sa_flags = SA_NODEFER;
    ::sigaction(SIGBUS, &action, nullptr);
}

}

FileView::FileView(int descriptor, std::uint64_t size) : size_{size}
{
    [[maybe_unused]] static const bool told = (be_told_of_missing_pages(), true);
    void* const mapped = ::mmap(nullptr, size, PROT_READ, MAP_SHARED, descriptor, 0);
    if (mapped == MAP_FAILED)
        size_ = 0;
    bytes_ = static_cast<const char*>(mapped);
}

FileView::~FileView()
{
    if (size_ > 0)
        ::munmap(const_cast<char*>(bytes_), size_);
}

bool FileView::read(std::uint64_t offset, char* target, std::size_t length) const
{
    sigjmp_buf here;
    if (sigsetjmp(here, 0) != 0) {
        reading = nullptr;
        return false;
    }
    reading = &here;
    std::atomic_signal_fence(std::memory_order_seq_cst);
    std::memcpy(target, bytes_ + offset, length);
    std::atomic_signal_fence(std::memory_order_seq_cst);
    reading = nullptr;
    return true;
}

}
