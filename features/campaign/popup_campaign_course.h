// All chapters of the campaign, course by course. The player chooses one here, and sees after a battle which ones have
// opened or are complete. Raises EventDelegate::OnCampaignSceneCompletionAnimDone when he has closed it after that.
#pragma once
#include "features/battle_pass/step_shortcuts.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/chapter_row.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class PopupCampaignCourse : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCampaignCourse";
  // What has changed since the map was last seen, and the campaign's end, if he has reached it.
  static void ShowNews();

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void ShowChapters();
  StepInterest InterestOf(int32_t row) const;
  Engine::Routine GlideToChapter();
  Engine::Routine PlayNews(CampaignNews news);
  // However long he has looked at them. The map leaves the former chapter for one that has opened, and the campaign's end is
  // celebrated.
  static Engine::Routine EndNews(std::string former, CampaignEntityState campaign);

  Ref<Text> _title;
  Ref<Engine::SceneObject> _chapters;
  Rows<ChapterRow> _rows{_chapters};
  Ref<Button> _upButton, _downButton;
  StepShortcuts _shortcuts{_upButton, _downButton};
  Ref<Button> _closeButton;
  Engine::RoutineHandle _gliding;
  double _nextLook = 0;  // for the shortcuts
};

}  // namespace Zal
