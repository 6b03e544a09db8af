#include "creatures/sheet/character_sheet_creature_data.h"

#include "base/values/text.h"
#include "commands/map/drone_scores.h"
#include "core/util/localize.h"
#include "creatures/classes/popup_class_info.h"
#include "creatures/sheet/lab/creature_turntable.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/sheet/sheet_column.h"
#include "creatures/sheet/skin_section.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/debug_menu_events.h"
#include "events/game_state_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

namespace {

constexpr float WIDTH = 1080, HALF = CharacterSheetCreatureData::STAGE_HEIGHT / 2;

void StyleLine(Engine::Text& text, float size, float fromTop) {
  PutPart(text.Owner(), {0, HALF - fromTop}, {840, size * 1.3f});
  text.FontSize = size;
  text.Alignment = Engine::TextAlignment::Centre;
  text.IsRaycastTarget = false;
}

// The best flight of a drone to the creature, or 0.
int64_t BestFlight() {
  const CreatureStaticData& species = *CharacterSheetModel::Instance().CreatureStaticData;
  return PlayerSave::Instance().Get<DroneScoreSave>().GetScoreForCreature(
      DataManager::Instance().GetGuid(species));
}

}  // namespace

void CharacterSheetCreatureData::Describe(Engine::Fields& fields) {
  fields("_touchableArea", _touchableArea);
  fields("_creatureName", _creatureName);
  fields("_rarityGround", _rarityGround);
  fields("_rarity", _rarity);
  fields("_about", _about);
  fields("_classButton", _classButton);
  fields("_creatureClass", _creatureClass);
  fields("_dnaBar", _dnaBar);
  fields("_bubbles", _bubbles);
  fields("_droneHighScore", _droneHighScore);
  fields("_enhancementSectionBanner", _enhancementSectionBanner);
  fields("_skinButton", _skinButton);
  fields("_bookmarkVisualManager", _bookmarkVisualManager);
  fields("_cameraLaunch", _cameraLaunch);
}

void CharacterSheetCreatureData::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = STAGE_HEIGHT;
  Owner().Add<Engine::Image>().SetAlpha(0);
  _touchableArea->SetAlpha(0);
  PutPart(_touchableArea->Owner(), {0, -20}, {WIDTH, STAGE_HEIGHT - 340});
  StyleLine(*_creatureName, 68, 60);
  StyleLine(*_rarity, 34, 124);
  PutPart(_rarityGround->Owner(), {0, HALF - 124}, {270, 54});
  StyleLine(*_about, 30, 176);
  PutPart(_about->Owner(), {0, HALF - 200}, {740, 90});
  _about->Alignment = Engine::TextAlignment::Top;
  _creatureName->IsBold = _rarity->IsBold = true;
  PutPart(_classButton->Owner(), {440, HALF - 76}, {112, 112});
  PutPart(_creatureClass->Owner(), {440, HALF - 76}, {84, 84});
  _creatureClass->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  PutPart(_dnaBar->Owner(), {0, -HALF + 56}, {WIDTH, 96});
  PutPart(_bookmarkVisualManager->Owner(), {440, HALF - 200}, {112, 112});
  PutPart(_cameraLaunch->Owner(), {440, HALF - 324}, {VaVezerodeLaunch::SIZE, VaVezerodeLaunch::SIZE});
  PutPart(_bubbles->Owner(), {0, -20}, {WIDTH, 10});
  PutPart(_droneHighScore->Owner(), {-410, HALF - 290}, {210, 72});
  PutPart(_enhancementSectionBanner->Owner(), {-410, HALF - 380}, {210, 72});
  PutPart(_skinButton->Owner(), {-410, HALF - 470}, {210, 72});
}

void CharacterSheetCreatureData::OnEnabled() {
  _listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, this, &CharacterSheetCreatureData::Refresh);
  _listeners.Add(EventDelegate::GenericDnaConversionDoneEvent, [this](const auto&...) { RefreshBar(); });
  _listeners.Add(EventDelegate::CloseMultiFusionMenuEvent, this, &CharacterSheetCreatureData::RefreshBar);
  _listeners.Add(_classButton->Clicked, this, &CharacterSheetCreatureData::OpenClassInfo);
  _listeners.Add(_droneHighScore->Clicked, [this] {
    Tooltip::Show(*_droneHighScore, "", Localize("IDS_SHEET_BEST_DRONE", {BestFlight()}));
  });
  _listeners.Add(_enhancementSectionBanner->Clicked, [] {
    const bool isOmega = CharacterSheetModel::Instance().CreatureStaticData->IsOmega();
    EventDelegate::FireCharacterSheetSnapToEvent(isOmega ? CharacterSheetSection::OmegaEnhancement
                                                         : CharacterSheetSection::Prestige);
  });
  _listeners.Add(_skinButton->Clicked, [] { SheetColumn::Instance().GlideToSection(SheetPlace::Skins); });
  _listeners.Add(EventDelegate::DisplayCTANewSkinEvent, [this](const auto&...) { ShowSkins(); });
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, this, &CharacterSheetCreatureData::ShowSkins);
  _listeners.Add(EventDelegate::EvolveFlowEndedEvent, [this](bool) { ShowEnhancements(); });
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, this, &CharacterSheetCreatureData::ShowEnhancements);
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, this, &CharacterSheetCreatureData::ShowCamera);
  _listeners.Add(EventDelegate::DebugRefreshCharacterSheet, [this] {
    ShowEnhancements();
    ShowCamera();
    RefreshBar();
  });
}

void CharacterSheetCreatureData::OnDisabled() { EventDelegate::FireCharacterSheetClosedEvent(); }

void CharacterSheetCreatureData::Refresh() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const CreatureStaticData& species = *sheet.CreatureStaticData;
  _creatureName->SetText(Localize(species.LocalizedKeyName));
  _about->SetText(Localize(species.About));
  _rarity->SetText(Localize(sheet.Rarity->LocalizedName));
  MakeSurface(*_rarityGround, Lerp(sheet.Rarity->TextColor, Engine::Hex(0x12233B), 0.3f).WithAlpha(1));
  SetLabel(*_classButton, "");
  _creatureClass->SetCreatureClass(species.CreatureClass(), true);
  _bookmarkVisualManager->Initialize(sheet.CreatureStaticData);
  _droneHighScore->Owner().SetActive(BestFlight() > 0);
  SetLabel(*_droneHighScore, Orvex::Format("<sprite=drone> {0}", BestFlight()));
  SetLabel(*_enhancementSectionBanner, Localize("IDS_SHEET_ENHANCEMENTS"));
  ShowEnhancements();
  ShowSkins();
  ShowCamera();
  RefreshBar();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CreatureTurntable::TOUCHABLE_AREA, _touchableArea->Rect());
  EventDelegate::OnSetupTurnTable(parameters);
}

void CharacterSheetCreatureData::RefreshBar() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  _dnaBar->Owner().SetActive(sheet.IsCreatureOwned || sheet.IsCreatureDiscovered);
  _dnaBar->Refresh();
}

void CharacterSheetCreatureData::ShowEnhancements() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const CreatureStaticData& species = *sheet.CreatureStaticData;
  const bool hasAny = species.IsOmega() || species.Distribution.GetNoWarning() ||
                      CreaturePrestigeHelper::IsPrestigeSystemUnlockForCreature(species);
  _enhancementSectionBanner->Owner().SetActive(sheet.IsCreatureOwned && hasAny);
}

void CharacterSheetCreatureData::ShowSkins() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  if (!sheet.CreatureStaticData) return;
  const CreatureStaticData& species = *sheet.CreatureStaticData;
  const bool isShown = sheet.IsCreatureOwned && !RunningGame::Current().AreSkinsSwitchedOff() &&
                       !CharacterSheetSkinController::SkinsOf(species).empty();
  _skinButton->Owner().SetActive(isShown);
  const int64_t newOnes = CharacterSheetSkinController::CountNew(species);
  SetLabel(*_skinButton, Localize("IDS_TAB_SKINS") + (newOnes > 0 ? Orvex::Format(" +{0}", newOnes) : ""));
}

void CharacterSheetCreatureData::ShowCamera() {
  _cameraLaunch->SetButtonEnable(CharacterSheetModel::Instance().IsCreatureOwned &&
                                 RunningGame::Current().IsTutorialComplete());
}

void CharacterSheetCreatureData::OpenClassInfo() {
  PopupClassInfo::OpenPopup(CharacterSheetModel::Instance().CreatureStaticData->CreatureClass(),
                            PopupClassInfo::Exit::Close);
}

}  // namespace Zal
