#include "ui/battle_tab/full_rewards_warning.h"

#include <algorithm>

#include "commands/battle_incubators/battle_incubator.h"
#include "commands/new_day/daily_limits.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// What the player has been warned of.
struct FullRewardsTold {
  bool Incubators = false, Coins = false;
};

bool AreIncubatorSlotsFull() {
  const auto& incubators = PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList;
  return std::ssize(incubators) >= BattleIncubatorSave::SLOT_COUNT;
}

bool AreDailyCoinsWon() {
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  int64_t most = -1;
  for (const DailyCoinReward& reward : arena ? arena->DailyCoinRewards : std::vector<DailyCoinReward>())
    most = std::max<int64_t>(most, reward.DailyVictoryMax);
  return PlayerSave::Instance().Get<DailyLimitsSave>().DailyVictory >= most;
}

}  // namespace

void WarnOfFullRewards(Callback<> startBattle, const char* stillWon) {
  const bool areSlotsFull = AreIncubatorSlotsFull(), areCoinsWon = AreDailyCoinsWon();
  auto& told = Engine::World::Current().Get<FullRewardsTold>();
  const bool isNews = (areSlotsFull && !told.Incubators) || (areCoinsWon && !told.Coins);
  if (!isNews) return startBattle();
  told.Incubators |= areSlotsFull;
  told.Coins |= areCoinsWon;
  const char* const message = areSlotsFull && areCoinsWon ? "IDS_NO_COINS_OR_INCUBATOR_WARNING_POPUP_MESSAGE"
                              : areSlotsFull              ? "IDS_INCUBATOR_SLOTS_FULL_WARNING_POPUP_MESSAGE"
                                                          : "IDS_NO_COINS_WARNING_POPUP_MESSAGE";
  using Popup = PopupOkCancel;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Popup::TITLE_KEY, Localize("IDS_INCUBATOR_SLOTS_FULL_WARNING_POPUP_TITLE"));
  parameters->addParam(Popup::MESSAGE_KEY, Localize(message) + " " + Localize(stillWon));
  parameters->addParam(Popup::OK_TEXT_KEY, Localize("IDS_INCUBATOR_SLOTS_FULL_WARNING_POPUP_BUTTON"));
  parameters->addParam(Popup::INCUBATOR_FULL_KEY, areSlotsFull);
  parameters->addParam(Popup::DAILY_REWARD_FULL_KEY, areCoinsWon);
  parameters->addParam(Popup::OK_ACTION_KEY, std::move(startBattle));
  PopupManager::Instance().Show(Popup::POPUP_ID, parameters);
}

}  // namespace Zal
