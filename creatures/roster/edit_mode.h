// Lets the player put other creatures in the team that the collection shows: he taps one of the team, then the
// one that shall take its place. Where there is room, he only taps who joins. The server hears of it once he is
// done, or leaves the page. EventDelegate::ForceEditMode has him begin as soon as he comes to the collection.
#pragma once
#include "creatures/cards/creature_icon_roster_controller.h"
#include "engine/interface/button.h"
#include "engine/interface/scroll_view.h"
#include "events/main_menu_scene.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class EditMode : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override { _editButton->Rect().Stretch(), _doneButton->Rect().Stretch(); }
  // Its scrolling stops while one of the team has to be chosen.
  void SetScrollRect(Engine::ScrollView& list) { _scrollRect = list; }

  void EnterEditMode();
  // What EventDelegate::ExitEditMode passes on: false when the player goes somewhere else.
  void ExitEditMode(bool triggerAnim);
  // Whom another creature will replace; none before one is chosen.
  const Engine::Ptr<CreatureStaticData>& SwapOut() const { return _swapOut; }

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  void OnSceneSelected(MainMenuScene page, bool isSwitched, const std::string& entryPointName);
  void Leave();
  void AllowScrolling(bool isAllowed);
  void CheckEditButtonVisibility();
  void OnHighlightIcon(const Engine::Ref<CreatureIconRosterController>& icon);
  void OnCancelSwap();
  void Join(const CreatureStaticData& species);
  void OnStartSwap(const Engine::Ref<CreatureIconRosterController>& icon);
  void UpdateDeckServer();

  Engine::Ref<Engine::Button> _editButton, _doneButton;
  Engine::Ref<Engine::ScrollView> _scrollRect;
  Engine::Ptr<CreatureStaticData> _swapOut;
  Engine::Ref<CreatureIconRosterController> _swapOutIcon;  // which may show another creature by now
  bool _editMode = false;
  OpenPanel _open;
  bool _deckDirtyFlag = false;  // the server doesn't know the team yet
};

}  // namespace Zal
