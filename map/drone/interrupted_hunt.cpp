#include "map/drone/interrupted_hunt.h"

#include "base/json/json_mapper.h"
#include "commands/framework/ask.h"
#include "commands/rewards/reward_factory.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/own_key.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "features/rewards/reward_collect_controller.h"

namespace Zal {

namespace {

// A session that is lost during the hunt comes back while it goes on.
struct PresentHunt {
  bool IsUnderWay = false;
};

// The player's own: others may play on the device before he comes back.
std::string HuntKey() { return OwnKey("InterruptedHunt"); }
Engine::Preferences& Kept() { return Engine::World::Current().Get<Engine::Preferences>(); }

std::optional<DroneCompleted_Request> Read() {
  const std::string text = Kept().GetText(HuntKey());
  if (text.empty() || Engine::World::Current().Get<PresentHunt>().IsUnderWay) return std::nullopt;
  try {
    DroneCompleted_Request won;
    Orvex::JsonMapper().ReadObject(Orvex::JsonValue::Parse(text), won);
    return won;
  } catch (const Engine::Error&) {
    LogWrapper::LogException();
    InterruptedHunt::Forget();
    return std::nullopt;
  }
}

}  // namespace

void InterruptedHunt::Keep(const DroneCompleted_Request& won) {
  Engine::World::Current().Get<PresentHunt>().IsUnderWay = true;
  DroneCompleted_Request written = won;
  Kept().SetText(HuntKey(), Orvex::JsonMapper().WriteObject(written).ToJson());
}

void InterruptedHunt::OnTold(const Ptr<DroneCompleted_Response>& answer) {
  if (answer && answer->Ok) return Forget();
  Engine::World::Current().Get<PresentHunt>() = {};
}

void InterruptedHunt::Forget() {
  Engine::World::Current().Get<PresentHunt>() = {};
  Kept().Delete(HuntKey());
}

Engine::Task<bool> InterruptedHunt::TellAgain() {
  const auto won = Read();
  if (!won) co_return false;
  const auto answer = co_await Ask(*won);
  OnTold(answer);
  if (!HasSucceeded(answer)) co_return false;
  RewardCollectController::Instance().QueueRewards(RewardFactory::CreateRewardsFrom(answer->Rewards), {},
                                                   {.IsFound = true});
  co_return true;
}

void InterruptedHuntModule::OnEnter() { DoneAfter(InterruptedHunt::TellAgain()); }

}  // namespace Zal
