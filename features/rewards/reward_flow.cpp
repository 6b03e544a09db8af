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
#include "data/records/resources/sorvel_resource_type.h"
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

// A species that the player meets for the first time: the rarer, the grander.
std::string SoundOf(const Reward& reward) {
  const auto creature = CreatureOf(reward);
  return creature && creature->IsNewlyUnlocked ? "Sfx_New" + Orvex::ToLower(creature->Data->Rarity()->DevName)
                                               : "Sfx_Reward";
}

// When it has reached its counter.
const char* SoundOfCollecting(const Reward& reward) {
  const auto* const currency = dynamic_cast<const RewardCurrency*>(&reward);
  switch (currency ? SorvelResourceType(currency->ResourceType) : SorvelResourceType()) {
    case SorvelResourceType::Softcash:
      return "Sfx_Coins";
    case SorvelResourceType::Hardcash:
      return "Sfx_Gems";
    default:
      return "Sfx_Collected";
  }
}

// How much of what an incubator held is shown after it.
size_t CountContents(const std::vector<RewardScreen>& screens, size_t incubator) {
  size_t count = 0;
  for (size_t i = incubator; !screens[i].IsLast; i++) count += screens[i + 1].Rewards.size();
  return count;
}

// Answers how much is left in it.
size_t TellOfContents(const Reward::Rewards& shown, size_t left) {
  for (size_t i = 0; i < shown.size() && left > 0; i++) {
    EventDelegate::OnUpdateContainer(int32_t(left--));
    EventDelegate::OnShowRewardInternal(shown[i], left == 0);
  }
  return left;
}

void TellOfCurrency(const Reward& reward) {
  if (const auto* const currency = dynamic_cast<const RewardCurrency*>(&reward))
    EventDelegate::FirePlayCurrencyAnim(
        DataManager::Instance().GetResource<CurrencyResourceData>(currency->ResourceType));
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
  const std::vector<RewardScreen> screens = ScreensFor(_collection.Rewards, _collection.Origin);
  size_t inside = 0;  // the incubator that was opened last
  for (size_t i = 0; i < screens.size(); i++) {
    UIManager::Instance().FreeAllInputs();  // it waits for the player's tap
    // He sees how many are still to come.
    _view->ShowRemaining(screens.size() > 1 ? std::optional(screens.size() - i) : std::nullopt);
    const Reward::Rewards& rewards = screens[i].Rewards;
    const bool wasInside = inside > 0;
    inside = TellOfContents(rewards, inside);
    if (rewards.size() > 1) {
      co_await ShowTogether(rewards);
    } else if (const auto incubator = rewards.front().As<RewardIncubator>()) {
      co_await ShowIncubator(incubator);
      inside = CountContents(screens, i);
    } else {
      co_await ShowSingle(rewards.front(), screens[i].IsLast ? Farewell::Flies : Farewell::Leaves);
    }
    if (wasInside && inside == 0) EventDelegate::OnCloseContainer();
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

Engine::Wait RewardFlow::Tap(const std::string& whatFor) {
  _view->Invite(whatFor);
  // A scripted game has nobody who taps.
  _isTapped = !GetWorld().Get<Engine::Device>().IsPlayerThere();
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  return Engine::Until(isTapped);
}

Engine::Routine RewardFlow::ShowIncubator(Ptr<RewardIncubator> incubator) {
  const Engine::Ref<RewardView> view = _view->CreateReward(*incubator, _collection.Origin);
  _isTapped = false;
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  co_await view->Appear(isTapped);
  co_await Tap("IDS_INCUBATOR_OPEN");
  _view->Invite("");
  AudioManager::Instance().PlayAudioEventOneOff(incubator->OpenSfx ? Ptr<AudioEvent>(incubator->OpenSfx)
                                                                   : MakeScreenSound("Sfx_Clutch_Hatch"));
  co_await view->Open();
  EventDelegate::OnOpenContainer(incubator);
  _view->Flash(view->Light());
  GetWorld().Destroy(view->Owner());
}

Engine::Routine RewardFlow::ShowSingle(Ptr<Reward> reward, Farewell farewell) {
  if (const auto dna = reward.As<RewardDna>()) EventDelegate::OnStartCardAnticipation(dna);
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
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(SoundOfCollecting(*reward)));
    TellOfCurrency(*reward);
  }
  Collect(reward);
  _view->HideNewCreature();
  GetWorld().Destroy(view->Owner());
}

void RewardFlow::Collect(const Ptr<Reward>& reward) {
  _ledger->Add(reward);
  EventDelegate::OnCloseReward(reward);
  EventDelegate::FireRewardProcessed();
}

Engine::Routine RewardFlow::ShowTogether(Reward::Rewards rewards) {
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Reward"));
  const Engine::Ref<RewardBoard> board = _view->CreateBoard(rewards, _collection.Origin);
  for (const Ptr<Reward>& reward : rewards)
    if (reward.As<RewardDna>()) _ledger->Add(reward);
  board->ShowProgress();
  _isTapped = false;
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  co_await board->Appear(isTapped);
  co_await Tap("IDS_CONTINUE");
  _view->Invite("");
  const std::function<Engine::Vector3(const Reward&)> placeOf = [this](const Reward& reward) {
    return _view->TargetOf(reward);
  };
  co_await board->FlyTo(placeOf);
  // All at once sound like one.
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(SoundOfCollecting(*rewards.front())));
  for (const Ptr<Reward>& reward : rewards) {
    TellOfCurrency(*reward);
    Collect(reward);
  }
  GetWorld().Destroy(board->Owner());
}

// The player sees his DNA grow.
Engine::Routine RewardFlow::AddDna(Engine::Ref<RewardView> view, Ptr<RewardDna> reward) {
  const auto creature = CreatureOf(*reward);
  if (!creature) co_return;
  const int64_t before = creature->Dna;
  _ledger->Add(reward);
  // Who hunts a species has met it on the map before.
  const bool isFirst =
      _collection.IsAccountedFor && !creature->IsOwned() && creature->Dna == reward->GetRewardAmount();
  if (std::exchange(creature->IsNewlyUnlocked, false) || isFirst) {
    _view->ShowNewCreature(*creature);
    EventDelegate::FireShowDinoClassEvent(creature);
    if (creature->IsUnlockReady()) view->Celebrate();
  }
  const std::function<bool()> isTapped = [this] { return _isTapped; };
  co_await view->CountDna(_collection.IsAccountedFor ? 0 : before, creature->Dna, isTapped);
}

}  // namespace Zal
