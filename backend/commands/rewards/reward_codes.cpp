// Codes of reward links, as assets/reward_codes.json lists them. Each player can redeem a code once.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "base/json/json_mapper.h"
#include "commands/rewards/redeem_reward.h"
#include "data/framework/link.h"
#include "data/records/resources/reward_data.h"

namespace Backend {

using namespace Zal;
using OrvexNet::RewardResponse;

namespace {

struct RewardCode {
  void Describe(Engine::Fields& fields) {
    fields("code", Code);
    fields("reward", Reward);
    fields("amount", Amount);
    fields("from", From);
    fields("until", Until);
    fields("most", Most);
  }
  std::string Code, Reward;
  int64_t Amount = 1;
  std::string From, Until;  // the first day, and the one after the last
  int64_t Most = 0;         // times, for all players together
};

// Of a player, and of a code.
struct RedeemedCodes {
  static constexpr const char* KIND = "redeemed-codes";
  void Describe(Engine::Fields& fields) { fields("codes", Codes); }
  std::vector<std::string> Codes;
};
struct CodeUse {
  static constexpr const char* KIND = "code-use";
  void Describe(Engine::Fields& fields) { fields("count", Count); }
  int64_t Count = 0;
};

RewardResponse Check(Account& player, const RewardCode* code) {
  if (!code) return RewardResponse::InvalidCode;
  const Orvex::DateTime now = player.World.Clock.Now();
  const auto from = Orvex::DateTime::Parse(code->From), until = Orvex::DateTime::Parse(code->Until);
  if (!from || !until) return RewardResponse::DisabledCode;
  if (std::ranges::count(player.Get<RedeemedCodes>().Codes, code->Code) > 0)
    return RewardResponse::AlreadyRedeemedCode;
  if (now < *from) return RewardResponse::EarlyCodeRedemption;
  if (now >= *until) return RewardResponse::LateCodeRedemption;
  const bool isFree = player.World.States.Get<CodeUse>(code->Code).Count < code->Most;
  return isFree ? RewardResponse::Success : RewardResponse::CodeRedemptionMaxedOut;
}

void Redeem(Session& session, const RedeemReward_Request& request, RedeemReward_Response& answer) {
  Account& player = *session.Player;
  const auto codes = Orvex::JsonMapper::To<std::vector<RewardCode>>(
      Orvex::JsonValue::Parse(player.World.Data.Package().Read("reward_codes.json")));
  const auto place = std::ranges::find(codes, request.SecretCode, &RewardCode::Code);
  const RewardCode* const code = place == codes.end() ? nullptr : &*place;
  const RewardResponse verdict = Check(player, code);
  answer.Response = static_cast<int32_t>(verdict);
  if (verdict != RewardResponse::Success) return;
  player.Get<RedeemedCodes>().Codes.push_back(code->Code);
  player.World.States.Get<CodeUse>(code->Code).Count++;
  Payout payout(player);
  payout.Give(DataLink<RewardData>(code->Reward).Get(), code->Amount);
  answer.Modified_Resources.emplace();
  for (const auto& [typeId, amount] : payout.Given()) {
    answer.Rewards.push_back({typeId, amount});
    answer.Modified_Resources->push_back({typeId, player.Get<Resources>().Of(typeId)});
  }
}

}  // namespace

const Area REWARD_CODES([](CommandTable& commands) { commands.Add<RedeemReward_Request>(&Redeem); });

}  // namespace Backend
