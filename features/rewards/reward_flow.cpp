#include "features/rewards/reward_flow.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/creatures/creature.h"
#include "commands/rewards/missed_rewards.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/device/device.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/rewards/reward_order.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Reward");

// A species that the player meets for the first time: the rarer, the grander.
std::string SoundOf(const Reward& reward) {
  const auto* const dna = dynamic_cast<const RewardDna*>(&reward);
  const auto species = dna && dna->CreatureDnaResource ? dna->CreatureDnaResource->Creature() : nullptr;
  const auto creature = species ? PlayerSave::Instance().GetCreature(*species) : nullptr;
  return creature && creature->IsNewlyUnlocked ? "Sfx_New" + Orvex::ToLower(species->Rarity()->DevName)
                                               : "Sfx_Reward";
}

}  // namespace

// Below an object of the scene, which lies over others and isn't the active one.
void RewardFlow::BuildScene(Engine::Scene& scene) {
  Engine::Instantiate(Engine::Template<RewardFlow>(), &scene.AddRoot("Reward"));
}

void RewardFlow::Begin(RewardCollection collection, RewardLedger& ledger) {
  _collection = std::move(collection);
  _ledger = &ledger;
  _listeners.Add(EventDelegate::RewardAction, [this] { _isTapped = true; });
  _open = OpenPanel(nullptr, &EventDelegate::OnRewardAction);
  if (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen()) _view->RiseAbovePopups();
  _bars = InputBlock("Rewards being shown", {"TopBar", "Menu", "BottomBar"});
  Prepare();
  Start(ShowAll());
}

void RewardFlow::OnDisabled() {
  _open = {};
  _bars = {};
  _listeners.Clear();
}

void RewardFlow::Prepare() {
  Reward::Rewards& rewards = _collection.Rewards;
  SortForPresentation(rewards);
  for (const Ptr<Reward>& reward : rewards) {
    for (const Ptr<Creature>& creature : reward->GetDiscoveredCreatures()) {
      PlayerSave::Instance().TryToDiscoverCreature(creature, true);
    }
  }
  if (!RunningGame::Current().IsBattlePassRunning()) RewardBattlePassXp::CleanBattlePassXpRewards(rewards);
}

Engine::Routine RewardFlow::ShowAll() {
  const Reward::Rewards rewards = _collection.Rewards;
  for (const Ptr<Reward>& reward : rewards) _remaining += reward->GetRewardSize();
  _hasSeveral = _remaining > 1;
  for (const Ptr<Reward>& reward : rewards) {
    const bool isLast = reward == rewards.back();
    if (reward->GetRewardAmount() > 0) co_await Show(reward, isLast ? Farewell::Flies : Farewell::Leaves);
  }
  End();
}

void RewardFlow::End() {
  TellThatRewardsAreSeen(_collection.MissedRewardIds);
  _bars = {};
  GameStateController::Instance().SceneController().UnloadScene(RewardCollectController::SCENE_NAME);
  EventDelegate::FireRewardFlowEnded();
}

// --- One reward

bool RewardFlow::CanShow(const Reward& reward) const {
  if (reward.RewardType == RewardBattleIncubator::Get_Type()) {
    Logger.LogError("Reward type: " + reward.RewardType + " not supported for reward flow");
    return false;
  }
  const auto* const dna = dynamic_cast<const RewardDna*>(&reward);
  if (!dna) return true;
  const auto species = dna->CreatureDnaResource ? dna->CreatureDnaResource->Creature() : nullptr;
  if (species && species->IsPlayable()) return true;
  Logger.LogError(Orvex::Format(
      "RewardFlowNormal.ShowReward - DNA Reward for creature {0} (guid: {1}) skipped because the creature is "
      "not enabled",
      species ? species->DevName : "", species ? dna->CreatureDnaResource->CreatureData.Guid : ""));
  return false;
}

Engine::Routine RewardFlow::Show(Ptr<Reward> reward, Farewell farewell) {
  UIManager::Instance().FreeAllInputs();  // it waits for the player's tap
  if (const auto incubator = reward.As<RewardIncubator>()) {
    co_await ShowIncubator(incubator);
  } else if (const auto list = reward.As<RewardListBase>()) {
    for (const Ptr<Reward>& content : list->RewardList) {
      if (content->GetRewardAmount() > 0) co_await Show(content, farewell);
    }
  } else if (CanShow(*reward)) {
    co_await ShowSingle(reward, farewell);
  } else {
    _remaining--;
  }
}

// He sees how many are still to come.
void RewardFlow::ShowRemaining() {
  _view->ShowRemaining(_hasSeveral ? std::optional(size_t(std::max(_remaining, 1))) : std::nullopt);
}

Engine::Wait RewardFlow::Tap(const std::string& whatFor) {
  _view->Invite(whatFor);
  // A scripted game has nobody who taps.
  _isTapped = GetWorld().Get<Engine::Device>().TestLab.IsRunning();
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  return Engine::Until(isTapped);
}

Engine::Routine RewardFlow::ShowIncubator(Ptr<RewardIncubator> incubator) {
  ShowRemaining();
  const Engine::Ref<RewardView> view = _view->CreateReward(*incubator, _collection.Origin);
  _isTapped = false;
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  co_await view->Appear(isTapped);
  co_await Tap("IDS_INCUBATOR_OPEN");
  _view->Invite("");
  AudioManager::Instance().PlayAudioEventOneOff(incubator->OpenSfx ? Ptr<AudioEvent>(incubator->OpenSfx)
                                                                   : MakeScreenSound("Sfx_Clutch_Hatch"));
  co_await view->Open();
  _view->Flash(view->Light());
  GetWorld().Destroy(view->Owner());

  for (const Ptr<Reward>& content : incubator->RewardList) {
    const bool isLast = content == incubator->RewardList.back();
    if (content->GetRewardAmount() > 0) co_await Show(content, isLast ? Farewell::Flies : Farewell::Leaves);
  }
}

Engine::Routine RewardFlow::ShowSingle(Ptr<Reward> reward, Farewell farewell) {
  ShowRemaining();
  _remaining--;
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(SoundOf(*reward)));
  const Engine::Ref<RewardView> view = _view->CreateReward(*reward, _collection.Origin);
  _isTapped = false;
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  co_await view->Appear(isTapped);
  view->Cheer();
  _isTapped = false;
  _view->Invite("IDS_CONTINUE");
  if (const auto dna = reward.As<RewardDna>()) co_await AddDna(view, dna);
  if (!_isTapped) co_await Tap("IDS_CONTINUE");
  _view->Invite("");
  if (farewell == Farewell::Flies) {
    co_await view->FlyTo(_view->TargetOf(*reward));
    if (const auto* const currency = dynamic_cast<const RewardCurrency*>(reward.Get()))
      EventDelegate::FirePlayCurrencyAnim(
          DataManager::Instance().GetResource<CurrencyResourceData>(currency->ResourceType));
  }
  _ledger->Add(reward);
  _view->HideNewCreature();
  EventDelegate::FireRewardProcessed();
  GetWorld().Destroy(view->Owner());
}

// The player sees his DNA grow.
Engine::Routine RewardFlow::AddDna(Engine::Ref<RewardView> view, Ptr<RewardDna> reward) {
  const auto species = reward->CreatureDnaResource->Creature();
  const auto creature = PlayerSave::Instance().GetCreature(*species);
  if (!creature) co_return;
  if (std::exchange(creature->IsNewlyUnlocked, false)) {
    _view->ShowNewCreature(*species);
    view->Celebrate();
  }
  const int64_t before = creature->Dna;
  _ledger->Add(reward);
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  co_await view->CountDna(_collection.IsInTotals ? 0 : before, creature->Dna, isTapped);
}

}  // namespace Zal
