// The battle pass: how long its season runs, how far the player is, and the rewards of all steps; and his missions, which
// bring him further. When the season ends, the missions stay.
#pragma once
#include "engine/interface/rect_transform.h"
#include "features/battle_pass/pass_banner.h"
#include "features/battle_pass/pass_step_row.h"
#include "features/missions/missions_page.h"
#include "ui/popups/popup.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/button_simple_states.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/tab_group.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupBattlePass : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBattlePass";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void Explain();
  void ShowTabs();
  void ShowSeason();
  void OnSeasonGone();
  void Refresh();
  void Celebrate();
  // To what he can collect, or else to the next step; not when some of it is in sight.
  void GoToNextReward();
  void GoToStep(int32_t step) { Start(GlideIntoView(Engine::RectOf(_rows[size_t(step)]))); }
  std::optional<size_t> FindNextReward() const;

  Ref<Text> _title;
  Ref<Engine::Toggle> _passTab, _missionsTab;
  Ref<CallToActionNotification> _passBadge, _missionsBadge, _premiumBadge;
  Ref<TabGroup<BattlePassTab>> _tabs;
  Ref<Timer> _timerText;
  Ref<PassBanner> _banner;
  Ref<PassHeading> _tracks;
  Ref<Engine::SceneObject> _steps;
  Ref<MissionsPage> _missions;
  Ref<ButtonSimpleStates> _unlockButton;
  Ref<Button> _premiumButton, _vipButton, _infoButton, _closeButton;
  Ref<Button> _upButton, _downButton;
  StepShortcuts _shortcuts{_upButton, _downButton};
  Rows<PassStepRow> _rows{_steps};
  Ptr<BattlePassEvent> _season;
  double _nextLook = 0;
};

}  // namespace Zal
