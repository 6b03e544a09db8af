#include "features/sanctuaries/map/sanctuary_controller.h"

#include "base/values/seeded_random.h"
#include "core/device/vibration_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/map/map_layer_data.h"
#include "data/records/map/radar_setting.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/map/sanctuary_focus_view_popup.h"
#include "features/sanctuaries/map/sanctuary_models.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/texts/bend_text_arc.h"

namespace Zal {

using Engine::New;
using Engine::RectOf;
using Engine::Vector3;

namespace {

// Over the garden's trees.
void PlaceLevel(Engine::Canvas& node, Engine::Text& level, float size = 0.1f) {
  level.Owner().SetParent(&node.Owner(), Engine::KeepPlace::Local);
  node.SetMode(Engine::RenderMode::World);
  node.Owner().LocalPosition = {0, SanctuaryModels::HEIGHT + 16, 0};
  node.Owner().LocalScale = Vector3(1, 1, 1) * size;
  RectOf(node).SetSize({160, 110});
  RectOf(level).Stretch();
  level.FontSize = 96;
  level.IsBold = true;
  level.Alignment = Engine::TextAlignment::Centre;
  level.Owner().Add<BendTextArc>().Radius = 70;
}
void ShowLevel(Engine::Text& text, const Ptr<SanctuaryObject>& sanctuary) {
  text.SetText(std::to_string(SanctuaryManager::GetSanctuaryLevel(sanctuary)));
  text.Owner().Get<BendTextArc>()->BendText();
}

}  // namespace

void SanctuaryController::Describe(Engine::Fields& fields) {
  fields("_garden", _garden);
  fields("_inRangeRing", _inRangeRing);
  fields("_contributorFlag", _contributorFlag);
  fields("_textNode", _textNode);
  fields("_levelText", _levelText);
}

void SanctuaryController::ArrangeTemplate() {
  _garden->Mesh = SanctuaryModels::Garden();
  _inRangeRing->Mesh = SanctuaryModels::Ring();
  _contributorFlag->Mesh = SanctuaryModels::Flag();
  PlaceLevel(*_textNode, *_levelText);
  Owner().Add<MapObjectDistanceCheck>();
  Engine::Collider& collider = Owner().Add<Engine::Collider>();
  collider.Centre = {0, 12, 0};
  collider.Size = {28, 26, 28};
}

void SanctuaryController::OnCreated() {
  FocusableMapObject::OnCreated();
  _mapObjectSpawner->FocusView = SanctuaryFocusController::TEMPLATE;
}

void SanctuaryController::Init(const Ptr<Zal::SanctuaryObject>& data, const Ptr<RadarCell>& cell,
                               const Ptr<PlayableLocationWrapper>& locationEntry) {
  Location = FindSibling<MapObjectLocation>();
  if (!Location) Location = Owner().Add<MapObjectLocation>();
  Location->LocationEntry = locationEntry;
  Location->Cell = cell;

  const Stand stand = StandAt(*locationEntry);
  Owner().LocalRotation = Engine::Quaternion::FromEuler(0, stand.Turn, 0);
  Owner().LocalPosition = stand.Position;
  Refresh(data);
}

SanctuaryController::Stand SanctuaryController::StandAt(const PlayableLocationWrapper& place) {
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  Orvex::SeededRandom random(static_cast<int32_t>(static_cast<uint32_t>(place.PointId())));
  const auto turn = float(random.Next(0, 360));
  const auto angle = float(random.Next(settings->SanctuaryStartAngle, settings->SanctuaryEndAngle));
  const Engine::Vector2 shift =
      GeolocUtils::PositionFromAngle(angle * 0.017453292f, settings->SancntuaryOffset);
  const Vector3 middle =
      RadarManager::Instance().MapService().FromLatLngToVector3(place.Latitude(), place.Longitude());
  return {.Position = {middle.X + shift.X, 0, middle.Z + shift.Y}, .Turn = turn};
}

void SanctuaryController::Refresh(const Ptr<Zal::SanctuaryObject>& data) {
  SanctuaryObject = data;
  UpdateVisual();
}

// --- How it looks

void SanctuaryController::UpdateVisual() {
  _wasActive = IsActive();
  _garden->Mesh =
      SanctuaryModels::Garden(IsInRange() ? SanctuaryModels::Sight::Near : SanctuaryModels::Sight::Far);
  SanctuaryModels::ShowOpen(*_garden, _wasActive);
  _contributorFlag->Owner().SetActive(SanctuaryObject && SanctuaryObject->HasMyOwnCreature());
  _inRangeRing->Owner().SetActive(IsInRange() && !_isFocused);
  _textNode->Owner().SetActive(_wasActive && !_isFocused);
  if (_wasActive) ShowLevel(*_levelText, SanctuaryObject);
}

void SanctuaryController::Execute() {
  if (IsActive() != _wasActive) UpdateVisual();
}

void SanctuaryController::RangeChanged() {
  UpdateVisual();
  const bool isNear = IsActive() && GetDistanceState() == Distance::ShortRange;
  if (isNear && RadarManager::SupplyDropVibration() && VibrationManager::IsValid())
    VibrationManager::Instance().Vibrate();
}

bool SanctuaryController::IsLayerActive() const {
  const auto layers = DataManager::Instance().Data.MapLayerSystemConfig.Get();
  return !layers || layers->IsSanctuaryActive();
}

// --- The close-up

void SanctuaryController::Focus() {
  _topBar = InputBlock("Close-up of a sanctuary", {"TopBar"});
  _mapObjectSpawner->Spawn(Owner());
  _garden->Owner().SetActive(false);
  UpdateVisual();
  _contributorFlag->Owner().SetActive(false);
  const auto parameters = New<Parameters>();
  parameters->addParam(SANCTUARY_CONTROLLER_PARAM, Engine::Ref<SanctuaryController>(*this));
  PopupManager::Instance().Show(SanctuaryFocusViewPopup::POPUP_ID, parameters);
}

void SanctuaryController::LeaveFocus() {
  _topBar = {};
  _garden->Owner().SetActive(true);
  UpdateVisual();
}

void SanctuaryFocusController::Describe(Engine::Fields& fields) {
  fields("_garden", _garden);
  fields("_contributorFlag", _contributorFlag);
  fields("_textNode", _textNode);
  fields("_levelText", _levelText);
}

// The eye is much nearer then.
void SanctuaryFocusController::ArrangeTemplate() {
  PlaceLevel(*_textNode, *_levelText, 0.035f);
  _garden->Mesh = SanctuaryModels::Garden();
  _contributorFlag->Mesh = SanctuaryModels::Flag();
}

void SanctuaryFocusController::OnFirstFrame() {
  const auto building = Owner().GetAbove<SanctuaryController>();
  SanctuaryModels::ShowOpen(*_garden, building && building->IsActive());
  const Ptr<SanctuaryObject> sanctuary = building ? building->SanctuaryObject : nullptr;
  _contributorFlag->Owner().SetActive(sanctuary && sanctuary->HasMyOwnCreature());
  _textNode->Owner().SetActive(building && building->IsActive());
  if (sanctuary) ShowLevel(*_levelText, sanctuary);
}

}  // namespace Zal
