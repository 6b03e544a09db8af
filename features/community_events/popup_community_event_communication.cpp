#include "features/community_events/popup_community_event_communication.h"

#include "core/util/localize.h"
#include "features/community_events/popup_community_events.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 780;
constexpr Engine::Vector2 TIMER{520, 76};
constexpr Engine::Colour USUAL = Engine::Hex(0x33475F), ENDING_SOON = Engine::Hex(0xB8412F);

}  // namespace

void PopupCommunityEventCommunication::Open(LayoutType layout, const Ptr<CommunityEvent>& event,
                                            int64_t timeLeft) {
  const auto parameters = New<Parameters>();
  parameters->addParam(LAYOUT_TYPE, layout);
  parameters->addParam(EVENT, event);
  parameters->addParam(TIME_REMAINING_MS, timeLeft);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCommunityEventCommunication::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_eventName", _eventName);
  fields("_description", _description);
  fields("_timerGround", _timerGround);
  fields("_timerText", _timerText);
  fields("_goButton", _goButton);
  fields("_closeButton", _closeButton);
}

void PopupCommunityEventCommunication::ArrangeTemplate() {
  _picture->FitWidth(WIDTH);
  _eventName->IsBold = true;
  _timerGround->Owner().Add<Engine::LayoutElement>().Prefer({TIMER.X, TIMER.Y});
  _timerText->Owner().SetParent(&_timerGround->Owner(), Engine::KeepPlace::Local);
  PutPart(_timerText->Owner(), {}, TIMER);
  StyleLabel(*_timerText->Text, 40, Engine::TextAlignment::Centre);
}

void PopupCommunityEventCommunication::SetPopupParameters(const Parameters& parameters) {
  const auto layout = parameters.getParam(LAYOUT_TYPE);
  const auto event = parameters.getParam(EVENT);
  const CommunityEventObject& what = *event->CommunityEventObject;
  const bool isOver = layout == LayoutType::Ended;
  _title->SetText(Localize(isOver                             ? "IDS_COMM_EVENT_OVER"
                           : layout == LayoutType::EndingSoon ? "IDS_COMM_EVENT_ENDING_SOON"
                                                              : "IDS_COMM_EVENT_NEW"));
  _picture->Owner().SetActive(!what.PopupsImageCDN.empty());
  _picture->ShowPicture(what.PopupsImageCDN);
  _eventName->SetText(Localize(what.TitleLocId));
  _description->SetText(Localize(isOver                             ? "IDS_COMM_EVENT_OVER_DESC"
                                 : layout == LayoutType::EndingSoon ? "IDS_COMM_EVENT_ENDING_SOON_DESC"
                                                                    : what.DescriptionLocId));
  _timerGround->Owner().SetActive(!isOver);
  if (!isOver) {
    MakeSurface(*_timerGround, layout == LayoutType::EndingSoon ? ENDING_SOON : USUAL);
    _timerText->SetPreTextLocId("IDS_COMMUNITY_ENDS");
    _timerText->NetTimer.SetEndIn(parameters.getParam(TIME_REMAINING_MS), TimeUnit::Millisecond);
    _listeners.Add(_timerText->Callback, [this] { ClosePopup(); });
    _timerText->StartTimer();
  }
  // What is over may have rewards that wait.
  _goButton->Owner().SetActive(isOver);
  _closeButton->Owner().SetActive(!isOver);
  SetLabel(*_goButton, Localize("IDS_COMM_EVENT_GO"));
  CloseOnClick(_goButton, &PopupCommunityEvents::Open);
  CloseOnClick(_closeButton);
}

}  // namespace Zal
