#include "app/start_screen.h"

#include "base/values/text.h"
#include "engine/scene/world.h"

namespace Zal {

void StartScreen::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_title", _title);
  fields("_runningTime", _runningTime);
  fields("_quitButton", _quitButton);
}

void StartScreen::OnEnabled() {
  _title->SetText("Fenrix");
  _listeners.Add(_quitButton->Clicked, this, &StartScreen::Quit);
}

void StartScreen::OnFrame() {
  _runningTime->SetText(Orvex::Format("{0:F1} seconds", GetWorld().Clock.UnscaledTime()));
}

void StartScreen::Quit() { GetWorld().Quit(); }

}  // namespace Zal
