#include "ui/results/result_layout_controller.h"

#include "core/util/localize.h"
#include "events/battle_result_events.h"
#include "features/navigation/navigation_controller.h"
#include "features/rewards/lists/reward_cell.h"
#include "features/rewards/reward_collect_controller.h"
#include "ui/battle/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

struct Look {
  const char* Title;
  Engine::Colour TitleColour;
  Engine::Colour Top, Bottom;  // of the background
};

const Look& LookOf(BattleOutcome outcome) {
  static const Look LOOKS[] = {
      {"IDS_BATTLE_WON", GOLD, Hex(0x3D8FD6, 0.96f), Hex(0x12304F, 0.96f)},
      {"IDS_BATTLE_LOST", Hex(0xFF9A8A), Hex(0x5A2A3E, 0.96f), Hex(0x160E1E, 0.96f)},
      {"IDS_BATTLE_DRAWN", Hex(0xDCE8F5), Hex(0x45617F, 0.96f), Hex(0x101C2C, 0.96f)},
      {"IDS_TIME_OUT", Hex(0xDCE8F5), Hex(0x45617F, 0.96f), Hex(0x101C2C, 0.96f)},
  };
  return LOOKS[static_cast<size_t>(outcome)];
}

}  // namespace

// --- Its parts

void ResultLayoutController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_playerScore", _playerScore);
  fields("_opponentScore", _opponentScore);
  fields("_trophies", _trophies);
  fields("_description", _description);
  fields("_rewardsTitle", _rewardsTitle);
  fields("_rewards", _rewards);
  fields("_continueButton", _continueButton);
}

void ResultLayoutController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  PlaceLabel(*_title, {}, {1000, 200}, 150);
  Place(*_title, {0.5f, 0.85f}, {}, {1000, 200});
  Place(*_playerScore, {0.5f, 0.69f}, {-240, 0}, ResultScore::SIZE);
  Place(*_opponentScore, {0.5f, 0.69f}, {240, 0}, ResultScore::SIZE);
  Place(*_trophies, {0.5f, 0.56f}, {}, ResultTrophies::SIZE);
  PlaceLabel(*_description, {}, {960, 150}, 42);
  Place(*_description, {0.5f, 0.48f}, {}, {960, 150});
  PlaceLabel(*_rewardsTitle, {}, {960, 70}, 48);
  Place(*_rewardsTitle, {0.5f, 0.42f}, {}, {960, 70});
  PutPart(*_rewards, {}, {1000, 380});
  RectOf(*_rewards).SetAnchors({0.5f, 0.3f}, {0.5f, 0.3f});
  Place(*_continueButton, {0.5f, 0.1f}, {}, {560, 150});
}

void ResultLayoutController::OnEnabled() {
  _listeners.Add(EventDelegate::InitializeVictoryScreen, this, &ResultLayoutController::Initialize);
  _listeners.Add(_continueButton->Clicked, this, &ResultLayoutController::Leave);
}

void ResultLayoutController::OnDisabled() { _listeners.Clear(); }

// --- What it shows

void ResultLayoutController::Initialize(const Ptr<Parameters>& result, int32_t playerPoints,
                                        int32_t opponentPoints) {
  _result = BattleResult(*result);
  const Look& look = LookOf(_result.Outcome);
  _background->Corners = {look.Top, look.Top, look.Bottom, look.Bottom};
  _title->SetText(Localize(look.Title));
  _title->Colour = look.TitleColour;
  _playerScore->Show(Localize("IDS_BATTLE_YOU"), playerPoints, ALLY);
  _opponentScore->Show(_result.OpponentName.empty() ? Localize("IDS_BATTLE_OPPONENT") : _result.OpponentName,
                       opponentPoints, OPPONENT);
  SetShown(*_trophies, _result.TrophiesBefore != 0 || _result.TrophiesChange != 0);
  _trophies->Show(_result.TrophiesBefore, _result.TrophiesChange);
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  ShowRewards();
  RewardCollectController::Instance().QueueRewards(_result.RewardsToCollect(), "BattleReward");
}

void ResultLayoutController::ShowRewards() {
  const Reward::Rewards rewards = Reward::ToFlatConcreteList(_result.Rewards);
  SetShown(*_rewardsTitle, !rewards.empty());
  _rewardsTitle->SetText(Localize("IDS_BATTLE_REWARDS"));
  for (const Ptr<Reward>& reward : rewards)
    Engine::Instantiate(Engine::Template<RewardCell>(), &*_rewards).Show(*reward);
}

// --- The way back

void ResultLayoutController::Leave() {
  if (std::exchange(_isLeaving, true)) return;
  NavigationController& navigation = NavigationController::Instance();
  const bool isFromMap = _result.Mode == GameMode::PvEChallenge || _result.Mode == GameMode::Raid ||
                         _result.Mode == GameMode::FriendlyChallenge;
  isFromMap ? navigation.BackToRadar() : navigation.BackToBattleMenu();
}

}  // namespace Zal
