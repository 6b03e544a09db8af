// What the command line asks of the client.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "backend/framework/beginning.h"

namespace Zal {

struct Options {
  // Ends after so many frames, without a window; none: runs until the player quits. A game that is loaded anew has those that
  // are left.
  std::optional<int> Frames;
  // Ends in the main menu, and fails when it isn't reached within the frames.
  bool EndsInMainMenu = false;
  // Plays these authored steps by itself, without a window, and fails when one of them does.
  std::optional<int> Scenario;
  // Where the last frame is drawn to, as PNG.
  std::string Picture;
  // Where the client keeps what it remembers; none: its usual place.
  std::string Home;
  // Where the player's accounts at other services are, for all his devices; none: with what this one remembers.
  std::string Accounts;
  // The file of a recorded track that the player walks.
  std::string Track;
  // The part of the game to which a link leads, as "raid" or "ourgame://raid".
  std::string Link;
  // How far a new player is from the start, on the backend of this machine. Without a home, such players have
  // one of their own.
  std::optional<Backend::Beginning> Player;
  // An item of the store, by its GUID, that was bought in the web and awaits the player; empty for none.
  std::string WebOrder;
  // What the backend on this machine does; none: it lets everybody play.
  std::string Backend;
  // Where that backend sees the player, as in "US"; none: in a country that asks nobody for his age.
  std::string Country;
  // The backend runs without a client.
  bool IsBackendOnly = false;
  // "HOST:PORT" of another backend's web services, and a PEM file with the authorities that sign its
  // certificates; without one, those that the system trusts.
  std::string Server, Trust;
  bool ShowsHelp = false;

  // Without one, nobody looks on, and nobody answers.
  bool HasWindow() const { return !Frames && !Scenario; }

  // Throws ArgumentError, with a text for the player, when it isn't understood.
  static Options Parse(const std::vector<std::string>& arguments);
  static std::string Help();
};

}  // namespace Zal
