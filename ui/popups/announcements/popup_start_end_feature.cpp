/*
 * Fills an announcement from its parameters and hides the parts that weren't given. The close
 * button, the Back action and the end of the timer all lead to ClosePopup, and an action button
 * closes it as well. OnDisabled then fires the one event that tells of the end.
 */
#include "ui/popups/announcements/popup_start_end_feature.h"

#include "core/params/callback.h"
#include "events/shell_events.h"

namespace Zal {

void PopupStartEndFeature::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_body", _body);
  fields("_timerText", _timerText);
  fields("_actionButton", _actionButton);
  fields("_secondButton", _secondButton);
  fields("_closeButton", _closeButton);
}

void PopupStartEndFeature::ArrangeTemplate() {
  constexpr float WIDTH = 800;
  _picture->FitWidth(WIDTH);
}

void PopupStartEndFeature::OnEnabled() {
  Popup::OnEnabled();
  _listeners.Add(_closeButton->Clicked, [this] { ClosePopup(); });
  _listeners.Add(_timerText->Callback, [this] { ClosePopup(); });
  SetBackAction([this] { ClosePopup(); });
}

void PopupStartEndFeature::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE));
  _body->SetText(parameters.getParam(BODY));
  const auto image = parameters.getParam(IMAGE_ID);
  const auto path = parameters.getParam(IMAGE_PATH);
  // With neither an image nor a path the picture is hidden. If both are given, the path wins.
  _picture->Owner().SetActive(image || !path.empty());
  if (!path.empty()) {
    _picture->LoadFromCdn(path);
  } else if (image) {
    _picture->LoadImageFromBundle(*image);
  }

  // Presence decides, not the value: without the parameter there is no countdown, while 0 starts
  // one that is over at once and closes the popup. 90000 gives 90 seconds.
  _timerText->Owner().SetActive(parameters.hasParam(TIMER));
  if (parameters.hasParam(TIMER)) {
    _timerText->NetTimer.SetEndIn(parameters.getParam(TIMER), TimeUnit::Millisecond);
    _timerText->StartTimer();
  }

  SetAction(_actionButton, parameters, ACTION, ACTION_CALLBACK);
  SetAction(_secondButton, parameters, ACTION_2, ACTION_2_CALLBACK);
}

void PopupStartEndFeature::SetAction(const Ref<Button>& button, const Parameters& parameters,
                                     const Key<std::string>& text, const Key<Callback<>>& callback) {
  // A button needs both its text and its callback; with only one of them it stays hidden, and
  // neither is read.
  const bool isThere = parameters.hasParam(text) && parameters.hasParam(callback);
  button->Owner().SetActive(isThere);
  if (!isThere) return;
  SetLabel(*button, parameters.getParam(text));
  CloseOnClick(button, parameters.getParam(callback));
}

// However it was closed.
void PopupStartEndFeature::OnDisabled() { EventDelegate::FireStartEndPopupClosedEvent(); }

}  // namespace Zal
