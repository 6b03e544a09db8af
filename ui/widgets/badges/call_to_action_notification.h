// The badge on a button or a tab, shown while something of its categories wants the player's attention: how
// many of the most important things there are, in their colour. Pressing the button removes those that only want to
// be seen.
//
//   fields("_mailButton", _mail);
//   fields("_mailBadge", _mailBadge);                                  // a Ref<CallToActionNotification>
//   _mailBadge->PutOn(*_mail, {CallToActionId::MessageCenter});        // in ArrangeTemplate
//
//   CallToActionHelper::DispatchMessage(message.Id, true);             // whoever knows of it
//
// Until the player has done the first tutorial, no badge is shown.
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/selectable.h"
#include "engine/interface/text.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"

namespace Zal {

class CallToActionNotification : public Engine::Component {
 public:
  using LevelType = CallToAction::LevelType;
  // A number, the newest message, or the badge alone.
  enum class DisplayType { Counter, Message, Self };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // For the template of the screen: it stands in the upper right corner of a button or toggle, unless it is told to
  // stand elsewhere.
  void PutOn(Engine::Selectable& control, std::vector<CallToActionId> ids);
  static constexpr float SIDE = 56;
  // A point of the control, from its lower left corner (0, 0) to its upper right one (1, 1), and the way from there.
  Engine::Vector2 Anchor{1, 1}, Offset{-14, -10};  // beside the last letter

  // Leaves what belongs to a category out of all badges, until it is shown again.
  static void Hide(CallToActionId::IdType category);
  static void Show(CallToActionId::IdType category);

  DisplayType Display = DisplayType::Counter;
  std::vector<CallToActionId> Ids;
  // Comes before any other level while it is there.
  LevelType OverrideState = LevelType::None;

  int32_t ActiveCount() const { return static_cast<int32_t>(_activeList.size()); }
  LevelType GetLevelState() const;
  virtual void Refresh();

 protected:
  using Action = CallToActionDispatcher::Action;

  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnLateFrame() override { _lastCount = ActiveCount(); }

  void SetVisible(bool isVisible);
  // The number alone, for badges that show something more.
  void SetDotVisible(bool isVisible);
  const std::vector<Action>& ActiveList() const { return _activeList; }

 private:
  void OnPressed();
  void ShowText(LevelType level);
  void PlayAnimation();

  Engine::Ref<Engine::Selectable> _control;
  Engine::Ref<Engine::CanvasGroup> _canvasGroup;
  Engine::Ref<Engine::GradientImage> _image;
  Engine::Ref<Engine::Text> _text;
  std::vector<Action> _activeList;
  int32_t _lastCount = 0;  // in the last frame: what is filed anew within one isn't news
};

}  // namespace Zal
