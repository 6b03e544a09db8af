// How far a player has come in a challenge on the map: the battles that he has won, what waits for him at which of them,
// and the losses that he has left. The map shows it still; after a battle, it shows what has changed:
//
//   _progress->InitPanel(wins - 1, losses, *challenge);     // as it was before
//   _listeners.Add(_progress->AnimationEnded, this, &ResultScreen::GoOn);
//   _progress->TriggerWin(wins);
#pragma once
#include "data/records/battles/pve_challenge_data.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/scene/routine.h"
#include "engine/scene/template.h"
#include "map/challenge_progress/progress_marks.h"

namespace Zal {

// What there is to be heard of it.
enum class BattleProgressSound : int32_t {
  BarFill,
  CheckpointAchieved,
  CheckpointUnlocked,
  UiDeploy,
  WinUpdated,
  Defeat
};

class BattleProgressPanel : public Engine::Component {
 public:
  static constexpr float WIDTH = 900, HEIGHT = 230;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void InitPanel(int64_t wins, int64_t losses, const IPveChallengeData& challenge);
  // Other counts, at once. Nothing happens before InitPanel.
  void RefreshImediate(int64_t wins, int64_t losses);

  // --- What has changed is seen to happen. AnimationEnded follows.
  void TriggerWin(int64_t wins);
  void TriggerLoss(int64_t losses);
  // The player has bought another try.
  void TriggerContinue(int64_t losses);
  Engine::Event<> AnimationEnded;

  // After InitPanel: whether a tap on a reward tells what it is. It does until somebody says otherwise.
  void EnableRewardPreview(bool isEnabled);

 private:
  void OnEnabled() override;
  Engine::Routine FillBar(float from, float to);
  Engine::Routine ShowLossGoAway();
  Engine::Routine PointOutNext();
  void AddRewards(const IPveChallengeData& challenge);
  void AddLosses(int32_t count);
  void ShowWins();
  void ShowLosses();
  void SetGreyOverlay(bool isGrey);
  float Share(int64_t wins) const { return _steps > 0 ? float(wins) / float(_steps) : 0; }

  Engine::Ref<Engine::Text> _winText, _lossText;
  Engine::Ref<Engine::Slider> _progressBar;
  Engine::Template<BattleRewardIcon> _rewardTemplate;
  Engine::Template<BattleLostIcon> _lossTemplate;
  std::vector<Engine::Ref<BattleRewardIcon>> _rewards;
  std::vector<Engine::Ref<BattleLostIcon>> _losses;
  int64_t _wins = 0, _lost = 0, _steps = 0;
  Engine::RoutineHandle _pointing;
};

}  // namespace Zal
