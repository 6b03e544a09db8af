// Knows under which names players are shown, and brings the server a new one for the player. Main thread only.
#pragma once
#include <optional>
#include <set>
#include <vector>

#include "commands/social/gamer_info.h"
#include "core/singleton/singleton.h"
#include "engine/core/event.h"
#include "engine/tasks/task.h"
#include "net/services/gamer_ids.h"

namespace Zal {

// What became of a name that the player wants. One that is pending is decided later.
enum class NameOutcome { Accepted, Pending, Refused, Taken, TooManyChanges, NotConnected };
// What became of what the player has said of somebody's name.
enum class ReportOutcome { Received, TooMany, Failed };

class GamerIdProvider : public Singleton<GamerIdProvider> {
 public:
  static constexpr char TAG_SEPARATOR = '#';
  static constexpr size_t TAG_LENGTH = 5;  // with it

  // The name without its "#" and digits; "Guest" for somebody who has none.
  static std::string GetPseudoFromGamerId(const std::string& gamerId);
  // The rest of it, with the "#".
  static std::string GetTagFromGamerId(const std::string& gamerId);

  // The player's own, under his account. Until the server has told it, that of the last time on this device, or no name.
  // OwnChanged says whenever it may be another, IsTold whether it is the server's.
  GamerInfos GetMyGamerInfo() const;
  // The same, alone.
  const GamerInfo& MyGamerInfo() const { return _own; }
  // How somebody was called who has played on this device, without the "#" and digits. Empty for others.
  static std::string LastPseudoOnDevice(int64_t account);
  Engine::Event<> OwnChanged;
  Engine::Task<> FetchMyGamerInfo();
  // Asks until the server tells it, once for all who wait at the same time.
  static Engine::Task<> FetchUntilTold();
  using NameState = OrvexNet::GetGamerIdResponse::State;
  NameState MyNameState() const { return _state; }
  // The server has said it since the game began.
  bool IsTold() const { return _isTold; }
  int32_t RemainingChanges() const { return _remainingChanges; }

  // Asks for another name, and waits some seconds for what the server says to it. Goes on when nobody waits. He is called so
  // at once, and as before when he doesn't get it.
  static Engine::Task<NameOutcome> ChangeName(std::string name, std::optional<int32_t> iconId = {});
  // One that wasn't decided when he chose it. Answers whether he has got it since; from then on, he isn't told any more.
  static Engine::Task<bool> HasLateNameCome();
  // Another picture beside it, which shows at once as well. Answers whether the server agreed.
  static Engine::Task<bool> ChangeIcon(int32_t iconId);
  // Gives a player without a name one by chance, with a picture, and the right to choose another name for nothing.
  static Engine::Task<> GiveNameIfMissing();

  // The category is in the player's language, like the rest. He can say it three times a minute.
  struct Report {
    int64_t Account = 0;
    std::string GamerId, Category, Text;
  };
  static Engine::Task<ReportOutcome> ReportName(Report report);
  // Since the game began.
  bool HasReported(int64_t account) const { return _reported.contains(account); }

  // Those of others. While the line is away, they are called as before; who isn't known is waited for.
  Engine::Task<GamerInfos> GetGamerIds(std::vector<int64_t> accounts) const;
  // The name of the player or of another one, without its "#" and digits. Empty for somebody who isn't known.
  Engine::Task<std::string> GetPseudo(int64_t account) const;

 private:
  static Engine::Task<NameOutcome> WaitForDecision(int32_t tries);
  // What has become of the name that he asked for last; none without an answer.
  static Engine::Task<std::optional<NameState>> FetchState();
  void TakeLastKnown();
  void KeepOnDevice() const;
  void ShowOwn(GamerInfo info);

  bool _isTaken = false;  // what the device knows
  GamerInfo _own;
  GamerInfos _others;    // as the server last told them
  bool _isTold = false;  // by the server
  std::optional<Engine::Task<>> _asked;
  bool _isAwaited = false;  // to give him a name when he has none
  NameState _state =
      NameState::Validated;  // on a new device, nothing is wrong with it until the server has told it
  int32_t _remainingChanges = 0;
  int64_t _minuteBegan = 0;  // in which so many names were reported
  int32_t _reportsInMinute = 0;
  std::set<int64_t> _reported;
};

}  // namespace Zal
