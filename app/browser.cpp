#include "app/browser.h"

#include <filesystem>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

#include "engine/core/log.h"

namespace Zal {

namespace {

constexpr const char* PROGRAM = "xdg-open";

// Addresses come from the server, so that neither files nor programs may be opened by them.
bool IsWebPage(const std::string& address) {
  return address.starts_with("https://") || address.starts_with("http://");
}

void Open(std::string address) {
  char* const arguments[] = {const_cast<char*>(PROGRAM), address.data(), nullptr};
  pid_t process = 0;
  if (posix_spawnp(&process, PROGRAM, nullptr, nullptr, arguments, environ) != 0)
    return Engine::LogWarning("Browser", "There is none to open " + address);
  std::thread([process] { waitpid(process, nullptr, 0); }).detach();
}

}  // namespace

void OpenInBrowser(const std::string& address) {
  if (IsWebPage(address)) return Open(address);
  Engine::LogWarning("Browser", address + " is no page of the web.");
}

void OpenFolder(const std::string& path) {
  if (std::filesystem::is_directory(path)) return Open(path);
  Engine::LogWarning("Browser", path + " is no folder.");
}

}  // namespace Zal
