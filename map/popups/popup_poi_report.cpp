#include "map/popups/popup_poi_report.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "net/services/place_report.h"

namespace Zal {

using OrvexNet::Geoloc::BadPlaceReason;

namespace {

struct Choice {
  const char* Text;
  BadPlaceReason Reason;
};
// The first one asks for a reason.
constexpr Choice REASONS[] = {{"IDS_REPORT_POI_REASON_0", BadPlaceReason::Other},
                              {"IDS_REPORT_POI_REASON_1", BadPlaceReason::Other},
                              {"IDS_REPORT_POI_REASON_2", BadPlaceReason::NotPedestrianAccessible},
                              {"IDS_REPORT_POI_REASON_3", BadPlaceReason::NotOpenToPublic},
                              {"IDS_REPORT_POI_REASON_4", BadPlaceReason::PermanentlyClosed},
                              {"IDS_REPORT_POI_REASON_5", BadPlaceReason::PermanentlyClosed}};

}  // namespace

void PopupPoiReport::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_dropDownList", _dropDownList);
  fields("_additionalInfo", _additionalInfo);
  fields("_errorMessage", _errorMessage);
  fields("_feedBackText", _feedBackText);
  fields("_submitButton", _submitButton);
  fields("_closeButton", _closeButton);
}

void PopupPoiReport::ArrangeTemplate() {
  _additionalInfo->HasManyLines = true;
  _additionalInfo->Owner().Add<Engine::LayoutElement>().PreferredHeight = 220;
}

void PopupPoiReport::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _listeners.Add(_submitButton->Clicked, this, &PopupPoiReport::SubmitReport);
  _listeners.Add(_dropDownList->Changed, [this](int32_t) { OnSelectReason(); });
  std::vector<std::string> reasons;
  for (const Choice& choice : REASONS) reasons.push_back(Localize(choice.Text));
  _dropDownList->SetOptions(reasons);
  _dropDownList->SetValueSilently(0);
  _additionalInfo->CharacterLimit = OrvexNet::Geoloc::PlaceReportBody::LONGEST_TEXT;
  _additionalInfo->SetText("");
  if (const auto hint = _additionalInfo->Placeholder)
    hint->Owner().Get<Text>()->SetText(Localize("IDS_REPORT_POI_HINT"));
  _title->SetText(Localize("IDS_REPORT_POI_TITLE"));
  _errorMessage->SetText(Localize("IDS_REPORT_POI_INCOMPLETE"));
  SetLabel(*_submitButton, Localize("IDS_REPORT_POI_SUBMIT"));
  ShowForm(true);
  OnSelectReason();
}

void PopupPoiReport::SetPopupParameters(const Parameters& parameters) {
  _placeId = parameters.getParam(PLACE_ID_PARAM_KEY);
  _report = parameters.getParam(GEO_POINT_REPORT_PARAM_KEY);
}

void PopupPoiReport::ShowForm(bool isShown) {
  _dropDownList->Owner().SetActive(isShown);
  _additionalInfo->Owner().SetActive(isShown);
  _submitButton->Owner().SetActive(isShown);
  _errorMessage->Owner().SetActive(false);
  _feedBackText->Owner().SetActive(!isShown);
}

void PopupPoiReport::OnSelectReason() { _submitButton->SetInteractable(_dropDownList->Value() != 0); }

void PopupPoiReport::SubmitReport() {
  if (_additionalInfo->GetText().empty()) return _errorMessage->Owner().SetActive(true);
  if (!_report) _report = Engine::New<GeoPointReportParameters>();
  _report->GeoPointReportReason = NameOf(REASONS[_dropDownList->Value()].Reason);
  _report->GeoPointReportText = _additionalInfo->GetText();
  _feedBackText->SetText(Localize("IDS_REPORT_POI_SENDING"));
  ShowForm(false);
  Start(Send(this));
}

Engine::Routine PopupPoiReport::Send(PopupPoiReport* self) {
  const auto request = Engine::New<OrvexNet::Geoloc::PlaceReport>();
  auto& body = *request->Body;
  const GeoPointReportParameters& report = *self->_report;
  body.placeId = self->_placeId;
  body.reason = report.GeoPointReportReason;
  body.text = report.GeoPointReportText;
  body.objectType = report.ObjectReportedType;
  body.eventId = report.EventTrackingId;
  body.latitude = report.Latitude;
  body.longitude = report.Longitude;
  body.distance = report.Distance;
  co_await request->Send();
  const bool isReceived = request->Continue();
  LogWrapper::Log(isReceived ? "Report Poi SUCCESS" : "Report Poi Error : the server didn't take it");
  self->_feedBackText->SetText(
      Localize(isReceived ? "IDS_REPORT_SUBMITTED_DESC" : "IDS_REPORT_POI_SUBMIT_ERROR"));
}

}  // namespace Zal
