#include "ui/popups/popup.h"

#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/popups/unanswered.h"

namespace Zal {

namespace {

Engine::Routine AnswerLater(Popup::Action answer, double seconds) {
  co_await Engine::Seconds(seconds);
  answer();
}

}  // namespace

void Popup::OnEnabled() {
  PopupInterface& popup = Sibling<PopupInterface>();
  _listeners.Add(popup.SetPopupParameters, this, &Popup::Receive);
  if (_backAction) _listeners.Add(popup.BackButtonPressedEvent, this, &Popup::GoBack);
  // Alone in a dialog, a button of this name bears it until somebody gives it a text.
  for (const auto& button : Owner().GetAllBelow<Button>(Engine::Search::All)) {
    const Ref<Text> label = button->Owner().GetBelow<Text>(Engine::Search::All);
    if (label && label->GetText() == "Close") label->SetText(Localize("IDS_CLOSE"));
  }
}

void Popup::Receive(const Engine::Ptr<Parameters>& parameters) {
  if (parameters) SetPopupParameters(*parameters);
}

void Popup::ClosePopup() { Sibling<PopupExtension>().ClosePopup(); }

void Popup::CloseThen(Action action) {
  ClosePopup();
  if (action) action();
}

void Popup::CloseOnClick(const Ref<Button>& button, Action action) {
  button->Clicked.Add([this, action = std::move(action)] {
    if (action) action();
    ClosePopup();
  });
}

void Popup::Stay() {
  SetBackAction([this] { GetWorld().Get<BackFromUnanswered>().Do(); });
  Sibling<PopupExtension>().Stays = true;
}

void Popup::RequireAnswer() {
  Stay();
  auto& question = Sibling<PopupExtension>().Question;
  if (!question) question.emplace();
}

void Popup::AnswerByItself(Action answer, double seconds) {
  if (!GetWorld().Get<Engine::Device>().IsPlayerThere()) Start(AnswerLater(std::move(answer), seconds));
}

void Popup::SetBackAction(Action action) {
  _backAction = std::move(action);
  Engine::Event<>& backPressed = Sibling<PopupInterface>().BackButtonPressedEvent;
  backPressed.Remove({this, &Popup::GoBack});
  if (_backAction) _listeners.Add(backPressed, this, &Popup::GoBack);
}

}  // namespace Zal
