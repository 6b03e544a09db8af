// Codes of reward links, as assets/reward_codes.json lists them. Each player can redeem a code once.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "base/json/json_mapper.h"
#include "commands/rewards/redeem_reward.h"
#include "data/framework/link.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/single_rewards.h"
#include "engine/core/contains.h"
#include "net/services/account_services.h"

namespace Backend {

using namespace Zal;
using namespace OrvexNet;

namespace {

// An entry of the list. Amount is how many times the reward is given. A code whose Most stays at 0
// can't be redeemed by anyone, because Check wants the count to be below it.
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
// Kept for the whole world under the code's own text, whereas RedeemedCodes belongs to one player.
// Together they hold both limits.
struct CodeUse {
  static constexpr const char* KIND = "code-use";
  void Describe(Engine::Fields& fields) { fields("count", Count); }
  int64_t Count = 0;
};

// Changes nothing, so a peek can use it as well as a redemption. The order decides what the player
// hears: one who has had the code is told so even after its time is over.
RewardResponse Check(Account& player, const RewardCode* code) {
  if (!code) return RewardResponse::InvalidCode;
  const Orvex::DateTime now = player.World.Clock.Now();
  const auto from = Orvex::DateTime::Parse(code->From), until = Orvex::DateTime::Parse(code->Until);
  // A date that can't be read disables the code, instead of leaving it open without a limit.
  if (!from || !until) return RewardResponse::DisabledCode;
  if (Engine::Contains(player.Get<RedeemedCodes>().Codes, code->Code))
    return RewardResponse::AlreadyRedeemedCode;
  if (now < *from) return RewardResponse::EarlyCodeRedemption;
  // The end itself is too late: with "until" on the 8th, the 7th is the last day.
  if (now >= *until) return RewardResponse::LateCodeRedemption;
  // With Most at 100, the hundredth player finds a count of 99 and gets it, and the next finds 100
  // and doesn't.
  const bool isFree = player.World.States.Get<CodeUse>(code->Code).Count < code->Most;
  return isFree ? RewardResponse::Success : RewardResponse::CodeRedemptionMaxedOut;
}

// Read and parsed anew for every request, as nothing is kept in between.
std::vector<RewardCode> ReadCodes(const World& world) {
  return Orvex::JsonMapper::To<std::vector<RewardCode>>(
      Orvex::JsonValue::Parse(world.Data.Package().Read("reward_codes.json")));
}
// None for one that doesn't exist.
std::optional<RewardCode> FindCode(const World& world, const std::string& secret) {
  const auto codes = ReadCodes(world);
  // The text must match exactly, and if a code is listed twice the first entry counts. A copy is
  // returned, because the list ends with this function.
  const auto place = std::ranges::find(codes, secret, &RewardCode::Code);
  return place == codes.end() ? std::nullopt : std::optional(*place);
}

// What the code has brought, if he may have it.
RewardResponse Redeem(Account& player, const std::string& secret, std::vector<RewardRessource>& rewards) {
  const auto code = FindCode(player.World, secret);
  const RewardResponse verdict = Check(player, code ? &*code : nullptr);
  if (verdict != RewardResponse::Success) return verdict;
  // Both records are needed: the first stops this player from coming again, the second counts
  // towards Most. A refused code has returned before either is touched.
  player.Get<RedeemedCodes>().Codes.push_back(code->Code);
  player.World.States.Get<CodeUse>(code->Code).Count++;
  Payout payout(player);
  payout.Give(DataLink<RewardData>(code->Reward).Get(), code->Amount);
  // Tells what the payout reports as given, not what the code promised.
  for (const auto& [typeId, amount] : payout.Given()) rewards.push_back({typeId, amount});
  return verdict;
}

// A refusal is no error of the command but a number in the answer, and the resources are then left
// unset.
void RedeemLink(Session& session, const RedeemReward_Request& request, RedeemReward_Response& answer) {
  Account& player = *session.Player;
  const RewardResponse verdict = Redeem(player, request.SecretCode, answer.Rewards);
  answer.Response = static_cast<int32_t>(verdict);
  if (verdict != RewardResponse::Success) return;
  answer.Modified_Resources.emplace();
  // The balance after the payout, next to the gain in Rewards: a player with 100 who gets 50 sees
  // 50 there and 150 here.
  for (const RewardRessource& reward : answer.Rewards)
    answer.Modified_Resources->push_back({reward.Type, player.Get<Resources>().Of(int32_t(reward.Type))});
}

// --- The same for whoever knows only codes

void RedeemCode(Session& session, const GameRewardCampaignRequest& request,
                GameRewardCampaignResponse& answer) {
  answer.Response = Redeem(*session.Player, request.SecretCode, answer.Resources);
  // A code that exists gets its type even if it was refused for its date or its count.
  if (answer.Response != RewardResponse::InvalidCode) answer.CodeType = CampaignType::RedeemableCode;
}

void PeekAtCode(Session& session, const GamePeekRewardCampaignRequest& request,
                GamePeekRewardCampaignResponse& answer) {
  const auto code = FindCode(*session.World, request.SecretCode);
  answer.Response = Check(*session.Player, code ? &*code : nullptr);
  if (code) answer.CodeType = CampaignType::RedeemableCode;
  if (answer.Response != RewardResponse::Success) return;
  // Looks the reward up without paying it. Only a single reward that gives a resource can be
  // shown, and for others the answer is a success with no resources.
  const auto reward = DataLink<RewardData>(code->Reward).Get().As<SingleReward>();
  const auto resource =
      reward ? ResolveLink(reward->GetGiven(), MissingLink::Passes).As<ResourceTypeData>() : nullptr;
  if (resource) answer.Resources.push_back({resource->TypeId, code->Amount});
}

}  // namespace

const Area REWARD_CODES([](CommandTable& commands) {
  commands.Add<RedeemReward_Request>(&RedeemLink);
  commands.Add<GameRewardCampaignRequest>(&RedeemCode);
  commands.Add<GamePeekRewardCampaignRequest>(&PeekAtCode);
});

}  // namespace Backend
