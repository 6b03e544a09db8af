#include "core/setup/setup.h"

#include "commands/account/unlock_commands.h"
#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/definitions.h"
#include "data/records/features/unlockable_data.h"
#include "events/player_events.h"
#include "features/unlocks/battle_unlock_controller.h"
#include "features/unlocks/conditional_actions.h"
#include "features/unlocks/multi_unlock_controller.h"
#include "features/unlocks/raid_unlock_controller.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "ui/main_menu/tab_actions.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

Ptr<OrvexNet::GameServerMap> FeaturesIn(const OrvexNet::GameServerMap& save) {
  return save.Get<Ptr<OrvexNet::GameServerMap>>(GetUnlockSave_Response::UNLOCK_SAVE);
}

void TakeOver(const GetUnlockSave_Response& answer) {
  const auto features = FeaturesIn(answer.UnlockSave);
  if (!features) return;
  PlayerSave::Instance().UnlockSave = *features;
  EventDelegate::FireGetUnlockSaveRetrieved();
}

void TakeOver(const SetUnlockable_Response& answer) {
  PlayerSave& save = PlayerSave::Instance();
  if (answer.PlayerStatus) save.PlayerStatus = answer.PlayerStatus;
  const std::string& id = answer.UnlockableId;
  if (save.IsFeatureUnlocked(id)) return;
  const auto feature = UnlockableOf(id);
  const auto features = FeaturesIn(answer.UnlockSave);
  const int64_t time = features ? features->Get<int64_t>(id) : 0;
  if (!feature || time == 0) return LogWrapper::LogError("The server has opened no feature " + id);
  save.UnlockSave[id] = time;
  EventDelegate::FireUnlockedEvent(*feature);
}

}  // namespace

const Setup UNLOCKS([](Engine::World& world) {
  DefineCommand<GetUnlockSave_Request>(world, &TakeOver);
  DefineCommand<SetUnlockable_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  FetchAtStartUp<GetUnlockSave_Request>(world, StartUpSave::MayFail);
  DefineManager<BattleUnlockController>(world);
  DefineManager<MultiUnlockController>(world);
  DefineManager<RaidUnlockController>(world);
  DefineTabAction<LockedBattleConditionalAction>(world, MainMenuIndexes::BATTLE_INDEX);
});

}  // namespace Zal
