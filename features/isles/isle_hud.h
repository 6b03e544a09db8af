// What lies over the map of a trial isle: its name, how long it is open, the tickets that are left and the way to more,
// and buttons that look around, tell more, and lead away.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "features/isles/isle.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/timer.h"

namespace Zal {

class IsleHud : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetAlpha(float alpha) { _group->Alpha = alpha; }
  // From where the camera looks at the isle.
  enum class View { Near, Far };
  void ShowView(View view);

 private:
  void OnEnabled() override;
  void BindButtons();
  void Refresh();
  void ShowTickets(const Isle& isle);
  Engine::Routine KeepTickets();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<Engine::Button> _backButton, _infoButton;
  Engine::Ref<Engine::Button> _creaturesButton, _focusButton, _zoomButton, _otherIsleButton;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Timer> _eventTimer;
  Engine::Ref<Engine::Button> _ticketsButton;
  Engine::Ref<Timer> _ticketsTimer;
};

}  // namespace Zal
