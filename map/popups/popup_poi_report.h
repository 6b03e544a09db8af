// The player says why something shouldn't stand where it does. The server hears of it, and the player is thanked.
#pragma once
#include "engine/interface/dropdown.h"
#include "engine/interface/input_field.h"
#include "engine/scene/routine.h"
#include "ui/popups/popup.h"

namespace Zal {

// What is reported, as its opener knows it.
struct GeoPointReportParameters : Engine::Object {
  std::string LocationId;
  double Longitude = 0, Latitude = 0;
  double Distance = 0;             // from the player, in kilometres
  std::string ObjectReportedType;  // "Creature", "SD" and its type, "Strike Tower" or "Sanctuary"
  std::string DistanceState;
  std::string EventTrackingId;
  std::string GeoPointReportReason, GeoPointReportText;  // set when the player has sent his report
};

class PopupPoiReport : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupPoiReport";
  static constexpr Key<std::string> PLACE_ID_PARAM_KEY = "plce_Id";
  static constexpr Key<Engine::Ptr<GeoPointReportParameters>> GEO_POINT_REPORT_PARAM_KEY =
      "geo_point_rerport";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void OnSelectReason();
  void SubmitReport();
  static Engine::Routine Send(PopupPoiReport* self);
  void ShowForm(bool isShown);

  Ref<Text> _title, _feedBackText;
  Ref<Engine::Dropdown> _dropDownList;
  Ref<Engine::InputField> _additionalInfo;
  Ref<Text> _errorMessage;
  Ref<Button> _submitButton, _closeButton;

  std::string _placeId;
  Engine::Ptr<GeoPointReportParameters> _report;
};

}  // namespace Zal
