#include "features/unlocks/unlock_manager.h"

#include <cstdlib>

#include "base/values/units_of_time.h"
#include "commands/account/unlock_commands.h"
#include "commands/framework/ask.h"
#include "core/params/parameters.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "events/player_events.h"
#include "events/start_up_events.h"
#include "features/unlocks/feature_use.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

// By which names the server keeps features from opening. Tours and generic DNA open also while they are switched off.
std::string_view SwitchOf(Unlockable feature) {
  switch (feature) {
    case Unlockable::CreatureTracker:
      return "creature_tracker";
    case Unlockable::ContextualOffers:
      return "contextual_offers";
    case Unlockable::ExpeditionDrone:
      return "expedition_drone";
    case Unlockable::GrowthGuide:
      return "growth_guide";
    default:
      return "";
  }
}

bool IsSwitchedOff(Unlockable feature) {
  const std::string_view name = SwitchOf(feature);
  return !name.empty() && RunningGame::Current().IsSwitchedOff(name);
}

}  // namespace

void UnlockManager::OnInitialize() {
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, this, &UnlockManager::VerifyGrantedUnlockable);
  _listeners.Add(EventDelegate::FTUECompleteUpdatedEvent, [this](bool isComplete) {
    if (isComplete) VerifyGrantedUnlockable();
  });
  // While the game starts, the player's level may be known before what he has.
  _listeners.Add(EventDelegate::BootstrapStartEvent, [this](const auto&) { _isStartingUp = true; });
  _listeners.Add(EventDelegate::BootstrapEndEvent, [this](const auto&) {
    _isStartingUp = false;
    VerifyGrantedUnlockable();
  });
}

// The game's data may come anew while the game runs.
const UnlockManager::Table& UnlockManager::Unlockables() {
  const auto configuration = GetConfiguration<UnlockableConfiguration>();
  if (!configuration || configuration == _configuration) return _unlockables;
  _configuration = configuration;
  _unlockables.clear();
  for (auto number = int32_t(Unlockable::Battle); number <= int32_t(Unlockable::HardIsleOfTrials); number++) {
    const auto feature = static_cast<Unlockable>(number);
    if (const auto data = configuration->GetUnlockableDataFromList(feature)) _unlockables[feature] = data;
  }
  return _unlockables;
}

Ptr<UnlockableData> UnlockManager::DataOf(Unlockable feature) {
  const auto found = Unlockables().find(feature);
  return found == _unlockables.end() ? nullptr : found->second;
}

// --- What the player has

bool UnlockManager::IsUnlocked(const std::string& featureName) const {
  return PlayerSave::Instance().IsFeatureUnlocked(featureName);
}

bool UnlockManager::IsRaidRarityUnlocked(const RarityStaticData& rarity) const {
  const auto feature = UnlockableOfRaids(rarity.DevName);
  return feature && IsUnlocked(*feature);
}

bool UnlockManager::IsIsleOfTrial(Unlockable feature) {
  return feature == Unlockable::NormalIsleOfTrials || feature == Unlockable::HardIsleOfTrials;
}

// --- Opening features

bool UnlockManager::CanUnlock(Unlockable feature) {
  const Ptr<UnlockableData> data = DataOf(feature);
  return data && !IsSwitchedOff(feature) && RunningGame::Current().PlayerLevel() >= data->RequiredLevel;
}

bool UnlockManager::IsOfUse(Unlockable feature) {
  const auto& uses = Engine::World::Current().Get<UsesOfFeatures>().ByFeature;
  const auto use = uses.find(feature);
  return !IsSwitchedOff(feature) && (use == uses.end() || use->second());
}

void UnlockManager::Unlock(Unlockable feature) {
  if (!DataOf(feature)) return;
  if (!Engine::Contains(GrantedUnlockable, feature)) GrantedUnlockable.push_back(feature);
  SetUnlockable_Request request;
  request.UnlockableId = NameOf(feature);
  Ask(request).Forget();
}

void UnlockManager::VerifyGrantedUnlockable() {
  if (_isStartingUp || !RunningGame::Current().IsTutorialComplete()) return;
  // The level is told anew also without having changed, before he has heard what it has opened.
  const int32_t level = RunningGame::Current().PlayerLevel();
  if (std::exchange(_level, level) != level) GrantedUnlockable.clear();
  for (const auto& [feature, _] : Unlockables()) {
    if (!IsUnlocked(feature) && CanUnlock(feature)) Unlock(feature);
  }
}

// --- News

std::vector<UnlockNews> UnlockManager::GetNewsFromUnlockedFeatures() {
  std::vector<UnlockNews> news;
  const int64_t now = NetworkTimer::GetServerTime();
  for (const auto& [feature, data] : Unlockables()) {
    if (!IsOfUse(feature)) continue;
    const bool isNext = data->RequiredLevel == RunningGame::Current().PlayerLevel() + 1;
    if (isNext && !data->UpcomingFeatureNewsJson.empty())
      news.push_back({data->UpcomingFeatureNewsJson, now});
    const auto opened = PlayerSave::Instance().UnlockSave.Get<int64_t>(NameOf(feature));
    const bool isRecent = opened > 0 && std::abs(now - opened) <= data->NumberOfDaysInNC * Orvex::MS_PER_DAY;
    if (isRecent && !data->UnlockFeatureNewsJson.empty())
      news.push_back({data->UnlockFeatureNewsJson, opened});
  }
  return news;
}

}  // namespace Zal
