// Takes the links of games that are started beside this one, as programs of a desktop do: whoever opens a link goes on in the
// game that runs. Two homes are two games. Links come through a named pipe in the home, to which nobody but the home's owner
// can write, and are read like the one that a game is started with.
#pragma once
#include <string>

#include "engine/files/folder.h"

namespace Zal {

class LinkInbox {
 public:
  // False when no game with a window runs in this home. Throws ArgumentError when the link is too long for one that does.
  static bool HandOver(const Engine::Folder& home, const std::string& link);

  explicit LinkInbox(const Engine::Folder& home);
  ~LinkInbox();
  LinkInbox(const LinkInbox&) = delete;
  LinkInbox& operator=(const LinkInbox&) = delete;

  // The next one that has come; empty for none.
  std::string Take();

 private:
  const int _pipe;
  std::string _unread;  // links that came together, each with a zero at its end
};

}  // namespace Zal
