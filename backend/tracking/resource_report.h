// What happens to what a player has while this lives: his resources, his collectibles, the points of his pass. Clients report
// it to analytics. Commands of who is logged in have one; whatever else pays players should make its own.
//
//   const ResourceReport report(player);
//   ...
//   report.TellClient({In::Battle, By::BattleEnd});      // nothing when nothing has changed
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "backend/tracking/change_reasons.h"
#include "base/support/guid.h"
#include "commands/framework/tracking_data.h"

namespace Backend {

class ResourceReport {
 public:
  explicit ResourceReport(Account& player);
  ~ResourceReport();
  ResourceReport(const ResourceReport&) = delete;
  ResourceReport& operator=(const ResourceReport&) = delete;

  // Before whatever stands in the log already: other events refer to the change. Reports around this one leave it out.
  void Tell(const ChangeReason& reason, Engine::Ptr<Zal::ToTrackData>& log) const;

  // The same for what happens without a command: his client hears of it at once, or with the next start of the game.
  void TellClient(const ChangeReason& reason) const;
  // What has waited for him; none when nothing has.
  static Engine::Ptr<Zal::ToTrackData> TakeWaiting(Account& player);

  // What can't be seen afterwards, of the reports that are being made.
  static void NoteOverflow(const Account& player, int32_t typeId, int64_t amount);
  static void NotePassPoints(const Account& player, int64_t amount);
  // What he had ordered in the web, and under which identifier.
  static void NoteWebOrder(const Account& player, const std::string& product, const Orvex::Guid& id);
  // The reports that are being made tell nothing: what cheats change says nothing about players.
  static void Omit(const Account& player);

 private:
  struct Change {
    int64_t Delta = 0, Overflow = 0;
  };
  std::map<int32_t, Change> Changes() const;
  GameServerMap Describe(const std::map<int32_t, Change>& changes) const;
  std::vector<std::string> NewCollectibles() const;
  void TellCollectibles(const GameServerMap& reasons, Engine::Ptr<Zal::ToTrackData>& log) const;
  void LeaveOut(const ResourceReport& told, const std::map<int32_t, Change>& changes);

  Account& _player;
  ResourceReport* const _outer;
  bool _isOmitted = false;
  std::map<int32_t, int64_t> _before, _overflow;
  std::vector<std::string> _collectibles;
  int64_t _passPoints = 0;
  std::optional<std::pair<std::string, Orvex::Guid>> _webOrder;
};

}  // namespace Backend
