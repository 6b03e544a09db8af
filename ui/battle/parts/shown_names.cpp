#include "ui/battle/parts/shown_names.h"

#include "battle/match/match_controller.h"
#include "core/util/localize.h"

namespace Zal {

std::string PseudonymOf(const std::string& gamerId) { return gamerId.substr(0, gamerId.find('#')); }

std::string ShownNameOf(int64_t accountId) {
  const MatchController& match = MatchController::Instance();
  const bool isMe = accountId == match.MyAccountId;
  const auto account = match.GetMatchAccount(accountId);
  const bool isNamed = account && (isMe || match.Settings.GameMode != GameMode::Campaign);
  const std::string name = isNamed ? PseudonymOf(account->PlayerProfileName) : "";
  return name.empty() ? Localize(isMe ? "IDS_BATTLE_YOU" : "IDS_OPPONENT_NAME") : name;
}

}  // namespace Zal
