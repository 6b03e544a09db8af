#include "features/help/popup_report_player.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "events/shell_events.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

constexpr Key<int64_t> ACCOUNT = "AccountId";
constexpr Key<std::string> GAMER_ID = "SelectedGamerId";

// The first one asks for a reason.
constexpr const char* REASONS[] = {"IDS_CHOOSE_A_CATEGORY", "IDS_VULGAR_NAME", "IDS_DANGEROUS_NAME",
                                   "IDS_SEXUAL_NAME", "IDS_IMPERSONATION_NAME"};

void Tell(const char* title, const char* text) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOk::DoNotLocalizeId, true);
  parameters->addParam(PopupOk::TitleId, Localize(title));
  parameters->addParam(PopupOk::BodyId, Localize(text));
  parameters->addParam(PopupOk::OkId, Localize("IDS_OK"));
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
}

}  // namespace

void PopupReportPlayer::Open(int64_t account, const std::string& gamerId) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ACCOUNT, account);
  parameters->addParam(GAMER_ID, gamerId);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupReportPlayer::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_offender", _offender);
  fields("_reasonList", _reasonList);
  fields("_additionalInfo", _additionalInfo);
  fields("_submitButton", _submitButton);
  fields("_closeButton", _closeButton);
}

void PopupReportPlayer::ArrangeTemplate() {
  _additionalInfo->HasManyLines = true;
  _additionalInfo->Owner().Add<Engine::LayoutElement>().PreferredHeight = 220;
}

void PopupReportPlayer::SetPopupParameters(const Parameters& parameters) {
  _account = parameters.getParam(ACCOUNT);
  _gamerId = parameters.getParam(GAMER_ID);
  _title->SetText(Localize("IDS_GAMER_ID_REPORT_TITLE"));
  _offender->SetText(Localize("IDS_YOU_ARE_REPORTING", {_gamerId}));
  std::vector<std::string> reasons;
  for (const char* const reason : REASONS) reasons.push_back(Localize(reason));
  _reasonList->SetOptions(reasons);
  _reasonList->SetValueSilently(0);
  _additionalInfo->CharacterLimit = static_cast<int32_t>(OrvexNet::ReportGamerIdBody::LONGEST_INFO);
  _additionalInfo->SetTextSilently("");
  if (const auto hint = _additionalInfo->Placeholder)
    hint->Owner().Get<Text>()->SetText(Localize("IDS_ADDITIONAL_INFORMATION_DESC"));
  SetLabel(*_submitButton, Localize("IDS_BUTTON_SEND_REPORT"));
  CloseOnClick(_closeButton);
  _listeners.Add(_reasonList->Changed, [this](int32_t) { ShowWhetherComplete(); });
  _listeners.Add(_additionalInfo->Changed, [this](const std::string&) { ShowWhetherComplete(); });
  _listeners.Add(_submitButton->Clicked, [this] { Start(Send()); });
  ShowWhetherComplete();
}

void PopupReportPlayer::ShowWhetherComplete() {
  _submitButton->SetInteractable(_reasonList->Value() > 0 && !_additionalInfo->GetText().empty());
}

Engine::Routine PopupReportPlayer::Send() {
  const InputBlock wait("Name being reported");
  const ReportOutcome outcome = co_await GamerIdProvider::ReportName(
      {_account, _gamerId, Localize(REASONS[_reasonList->Value()]), _additionalInfo->GetText()});
  if (outcome == ReportOutcome::Failed) co_return EventDelegate::TellFailure();
  // What he has written waits until he may send it.
  if (outcome == ReportOutcome::TooMany)
    co_return Tell("IDS_REPORT_TOO_MANY_TITLE", "IDS_REPORT_TOO_MANY_DESC");
  ClosePopup();
  Tell("IDS_REPORT_SUBMITTED_TITLE", "IDS_REPORT_NAME_SUBMITTED_DESC");
}

}  // namespace Zal
