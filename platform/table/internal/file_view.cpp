/*
 * Maps files into memory and turns the SIGBUS for a page that a file no longer has into an answer.
 * FileView::read() sets `reading` around its copy, so the handler can jump back into it and the
 * read gives false. For the shared page the handler maps zeros instead and sets a flag, which
 * lost() gives out.
 */
#include "platform/table/internal/file_view.h"

#include "platform/table/internal/disk_file.h"
#include "platform/text/text.h"

#include <atomic>
#include <cstring>
#include <utility>

#include <setjmp.h>
#include <signal.h>
#include <sys/mman.h>

namespace dorva::detail {

namespace {

sigjmp_buf* volatile reading = nullptr; // where to go on when a page is gone

constexpr std::size_t page_size = 4096;
char* volatile shared_page = nullptr;
volatile sig_atomic_t shared_page_lost = false;

void page_is_gone(int signal, siginfo_t* details, void*)
{
    if (reading)
        ::siglongjmp(*reading, 1);
    const char* const address = static_cast<char*>(details->si_addr);
    // MAP_FIXED puts the zeros at the same address, so pointers from bytes() stay good and the
    // interrupted access succeeds when it is repeated after the return.
    if (shared_page && address >= shared_page && address < shared_page + page_size &&
        ::mmap(shared_page, page_size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS | MAP_FIXED, -1, 0) != MAP_FAILED) {
        shared_page_lost = true;
        return;
    }
    ::signal(signal, SIG_DFL); // none of ours: it comes again
}

void be_told_of_missing_pages()
{
    static bool told = false;
    if (std::exchange(told, true))
        return;
    struct sigaction action = {};
    action.sa_sigaction = page_is_gone;
    // The handler may leave by siglongjmp, and sigsetjmp(here, 0) saves no signal mask. Without
    // SA_NODEFER, SIGBUS would stay blocked after the first jump.
    action.sa_flags = SA_NODEFER | SA_SIGINFO;
    ::sigaction(SIGBUS, &action, nullptr);
}

}

FileView::FileView(int descriptor, std::uint64_t size) : size_{size}
{
    be_told_of_missing_pages();
    void* const mapped = ::mmap(nullptr, size, PROT_READ, MAP_SHARED, descriptor, 0);
    // An empty file ends here too, as mmap refuses a length of 0. With size_ 0, reaches() accepts
    // only 0 and the destructor unmaps nothing.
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
    // The fences keep the compiler from moving the copy out of the stretch in which `reading` is
    // set.
    std::atomic_signal_fence(std::memory_order_seq_cst);
    std::memcpy(target, bytes_ + offset, length);
    std::atomic_signal_fence(std::memory_order_seq_cst);
    reading = nullptr;
    return true;
}

SharedPage::SharedPage(const DiskFile& file)
    : bytes_{::mmap(nullptr, page_size, PROT_READ | PROT_WRITE, MAP_SHARED, file.descriptor(), 0)}
{
    if (bytes_ == MAP_FAILED)
        refuse("Nie mox`na otworzyc` pliku"_t, file.path());
    be_told_of_missing_pages();
    shared_page = static_cast<char*>(bytes_);
    shared_page_lost = false;
}

SharedPage::~SharedPage()
{
    shared_page = nullptr;
    ::munmap(bytes_, page_size);
}

bool SharedPage::lost() const
{
    std::atomic_signal_fence(std::memory_order_seq_cst);
    return shared_page_lost;
}

}
