#include "sdk/logging/stack_trace.h"

#include <array>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <memory>

namespace Kestova {

namespace {

struct Free {
  void operator()(char* text) const { std::free(text); }
};

// The function, or where the code lies when it has no name outside its file: tools find it by that.
std::string NameOf(void* address) {
  Dl_info found;
  if (!dladdr(address, &found)) return "?";
  if (found.dli_sname) {
    int status = 0;
    const std::unique_ptr<char, Free> name(abi::__cxa_demangle(found.dli_sname, nullptr, nullptr, &status));
    return name ? name.get() : found.dli_sname;
  }
  std::array<char, 24> offset{};
  const auto distance = static_cast<char*>(address) - static_cast<char*>(found.dli_fbase);
  std::snprintf(offset.data(), offset.size(), "+0x%zx", size_t(distance));
  const std::string file = found.dli_fname ? found.dli_fname : "";
  return file.substr(file.rfind('/') + 1) + offset.data();
}

}  // namespace

std::string PresentStackTrace() {
  std::array<void*, 32> addresses{};
  const int count = backtrace(addresses.data(), int(addresses.size()));
  std::string text;
  for (int i = 0; i < count; i++) text += NameOf(addresses[i]) + "\n";
  return text;
}

}  // namespace Kestova
