#include "backend/presence/presence.h"

#include <set>

#include "backend/alliances/alliance.h"
#include "backend/companions/companions.h"
#include "backend/player/friendships.h"
#include "net/services/presence_messages.h"

namespace Backend {

using namespace OrvexNet;

namespace {

// More than a player can have friends and alliance mates.
constexpr size_t MOST_WATCHED = 1000;
constexpr size_t LONGEST_STATUS = 50;
// As clients write that somebody could be asked for a battle.
constexpr const char* AVAILABLE = "A";

// What somebody does is his friends' and his alliance's business only.
bool MaySee(World& world, int64_t watcher, int64_t account) {
  const auto* const friends = world.States.Find<Friendships>(std::to_string(watcher));
  const Alliance* const alliance = AllianceOf(world, watcher);
  return IsCompanion(account) || (friends && friends->Has(account, Friendships::Status::Confirmed)) ||
         (alliance && alliance->Has(account));
}

class Presence : public SideServer {
 public:
  void SetStatus(const Session& session, const std::string& status) {
    if (status.size() > LONGEST_STATUS) throw BadRequest("There is no such status.");
    const int64_t account = session.Player->Id;
    if (std::exchange(_people[account].Status, status) != status) TellWatchers(account);
  }

  void Watch(Session& session, const std::vector<int64_t>& accounts) {
    if (accounts.size() > MOST_WATCHED) throw BadRequest("Too many people are watched.");
    std::set<int64_t>& watched = _people[session.Player->Id].Watched;
    watched = {accounts.begin(), accounts.end()};
    PresenceStatusChangedEvent all;
    for (const int64_t account : watched) {
      const bool isSeen = MaySee(*session.World, session.Player->Id, account);
      all.Statuses.push_back({account, isSeen ? StatusOf(account) : PRESENCE_OFFLINE});
    }
    if (!watched.empty()) session.Push(all);
  }

 private:
  struct Person {
    std::string Status = PRESENCE_OFFLINE;
    std::set<int64_t> Watched;
  };

  // Those whom the computer plays have no connection, and always time.
  std::string StatusOf(int64_t account) const {
    if (IsCompanion(account)) return AVAILABLE;
    const auto person = _people.find(account);
    return person == _people.end() ? PRESENCE_OFFLINE : person->second.Status;
  }
  void TellWatchers(int64_t account) const {
    PresenceStatusChangedEvent changed;
    changed.Statuses = {{account, StatusOf(account)}};
    for (const auto& [watcher, person] : _people) {
      if (!person.Watched.contains(account)) continue;
      const auto session = Find(watcher);
      if (session && MaySee(*session->World, watcher, account)) session->Push(changed);
    }
  }
  void OnLeft(int64_t account) override {
    _people.erase(account);
    TellWatchers(account);
  }

  std::map<int64_t, Person> _people;
};

}  // namespace

CommandTable PresenceCommands() {
  CommandTable commands;
  AddEntrance<Presence>(commands);
  commands.Add<SetPresenceStatusRequest>(
      [](Session& session, const SetPresenceStatusRequest& request, SetPresenceStatusResponse&) {
        session.World->Live<Presence>().SetStatus(session, request.Status);
      });
  commands.Add<SubscribeToUserStatusRequest>(
      [](Session& session, const SubscribeToUserStatusRequest& request, SubscribeToUserStatusResponse&) {
        session.World->Live<Presence>().Watch(session, request.AccountIds);
      });
  return commands;
}

}  // namespace Backend
