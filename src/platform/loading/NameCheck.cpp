/*
 * Passes the word just read to the check in NameCheck and reports its fault; without a runtime or
 * check, nothing happens.
 */
#include "platform/loading/NameCheck.h"

#include "platform/runtime/Runtime.h"

namespace platform {

void CheckWord(const std::string& kind, Reader& reader) {
    const auto check = Runtime::IsRunning() ? The<NameCheck>().word : nullptr;
    const std::string word = check ? reader.Text() : std::string();
    if (word.empty()) return;
    if (const std::string fault = check(kind, word); !fault.empty()) reader.Report(fault);
}

}  // namespace platform
