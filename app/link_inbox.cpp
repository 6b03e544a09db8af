#include "app/link_inbox.h"

#include <climits>
#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/core/log.h"

namespace Zal {

namespace {

constexpr const char* PIPE = "links";
// What is written at once. Each link ends with a zero.
constexpr size_t LONGEST_LINK = PIPE_BUF;

// None when there is no pipe, or it is somebody else's, or nobody reads what would be written to it.
int OpenPipe(const std::string& path, int way) {
  const int pipe = open(path.c_str(), way | O_NONBLOCK | O_CLOEXEC | O_NOFOLLOW);
  struct stat file{};
  const bool isOwn =
      pipe >= 0 && fstat(pipe, &file) == 0 && S_ISFIFO(file.st_mode) && file.st_uid == geteuid();
  if (isOwn || pipe < 0) return pipe;
  close(pipe);
  return -1;
}

int MakePipe(const Engine::Folder& home) {
  const std::string path = home.PathOf(PIPE);
  std::error_code none;
  std::filesystem::create_directories(home.Path(), none);
  mkfifo(path.c_str(), S_IRUSR | S_IWUSR);  // that of an earlier game serves as well
  // As its own writer the game doesn't see the end of the pipe whenever another one leaves.
  const int pipe = OpenPipe(path, O_RDWR);
  if (pipe < 0) Engine::LogWarning("App", "Links that are opened now start another game: no pipe at " + path);
  return pipe;
}

}  // namespace

bool LinkInbox::HandOver(const Engine::Folder& home, const std::string& link) {
  const int pipe = OpenPipe(home.PathOf(PIPE), O_WRONLY);
  if (pipe < 0) return false;
  const size_t size = link.size() + 1;
  const auto usual = std::signal(SIGPIPE, SIG_IGN);  // the other game may end in this moment
  const bool isTaken = size <= LONGEST_LINK && write(pipe, link.c_str(), size) == ssize_t(size);
  std::signal(SIGPIPE, usual);
  close(pipe);
  if (size > LONGEST_LINK) throw Engine::ArgumentError("The link is too long.");
  return isTaken;
}

LinkInbox::LinkInbox(const Engine::Folder& home) : _pipe(MakePipe(home)) {}

LinkInbox::~LinkInbox() {
  if (_pipe >= 0) close(_pipe);
}

std::string LinkInbox::Take() {
  char bytes[LONGEST_LINK];
  const bool isDue = !Engine::Contains(_unread, '\0');
  const ssize_t count = isDue && _pipe >= 0 ? read(_pipe, bytes, sizeof bytes) : 0;
  if (count > 0) _unread.append(bytes, size_t(count));
  const size_t end = _unread.find('\0');
  if (end == _unread.npos) return "";
  std::string next = _unread.substr(0, end);
  _unread.erase(0, end + 1);
  return next;
}

}  // namespace Zal
