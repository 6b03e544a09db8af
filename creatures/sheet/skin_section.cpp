#include "creatures/sheet/skin_section.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/roster/change_creature_skin.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/layout_group.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

// --- One skin

void SheetSkinIcon::Describe(Fields& fields) {
  fields("_card", _card, Engine::OnSameObject{});
  fields("_newNotification", _newNotification);
}

void SheetSkinIcon::OnEnabled() {
  _listeners.Add(EventDelegate::DisplayCTANewSkinEvent, [this](const std::string& skinId, bool isNew) {
    if (skinId == _skinId) _newNotification->Owner().SetActive(isNew);
  });
}

void SheetSkinIcon::Show(const CreatureStaticData& species, const std::string& skinId,
                         const std::string& name) {
  _skinId = skinId;
  _isCollected = skinId.empty() || PlayerSave::Instance().CollectibleSave.IsCollectibleOwned(skinId);
  _card->ShowSpecies(species, _isCollected ? CardLook::Owned : CardLook::Locked,
                     species.GetCreatureSkinIcon(skinId));
  _card->ShowLine(CreatureCard::Line::Level);
  _card->LevelText->FontSize = 24;
  _card->LevelText->SetText(name);
  _newNotification->Owner().SetActive(CallToActionDispatcher::Instance().HasAction(skinId));
  _card->TapAndHold->Setup([this] { EventDelegate::FireChangeSkinInLabEvent(_skinId); }, nullptr);
}

// --- All of them

void CharacterSheetSkinController::Describe(Fields& fields) {
  fields("_skinTitle", _skinTitle);
  fields("_gridParent", _gridParent);
  fields("_icon", _icon);
}

void CharacterSheetSkinController::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_gridParent, {CreatureCard::WIDTH, CreatureCard::HEIGHT}, {14, 20}, 4);
}

void CharacterSheetSkinController::OnCreated() {
  _listeners.Add(EventDelegate::ChangeSkinInLabEvent, this, &CharacterSheetSkinController::TryOn);
}

bool CharacterSheetSkinController::Refresh(const CharacterSheetModel& sheet) {
  if (!sheet.IsCreatureOwned || RunningGame::Current().AreSkinsSwitchedOff()) return false;
  if (_iconList.empty()) {
    const Ptr<Creature> creature = sheet.FindCreature();
    _creatureId = creature->CreatureDataId;
    _previousSkin = _currentSkin = creature->SkinId;
    MakeIcons(*sheet.CreatureStaticData);
    _seenSkins = SkinsOf(*sheet.CreatureStaticData);
    ShowWorn();
  }
  const int64_t newOnes = CountNew(*sheet.CreatureStaticData);
  const std::string title = Localize("IDS_TAB_SKINS");
  _skinTitle->SetText(newOnes > 0 ? Localize("IDS_SKINS_NEW", {title, newOnes}) : title);
  return _iconList.size() > 1;
}

void CharacterSheetSkinController::MakeIcons(const CreatureStaticData& species) {
  const auto add = [&](const std::string& skinId, const std::string& name) {
    SheetSkinIcon& icon = Engine::Instantiate(_icon, _gridParent.Get());
    LeaveToGroup(icon.Owner());
    icon.Show(species, skinId, Localize(name));
    _iconList.push_back(icon);
  };
  add("", "IDS_SORT_ROSTER_BY_DEFAULT");
  for (const std::string& skin : SkinsOf(species))
    add(skin, DataLink<CreatureSkinData>(skin).Get()->LocalizedName);
}

std::vector<std::string> CharacterSheetSkinController::SkinsOf(const CreatureStaticData& species) {
  std::vector<std::string> skins;
  for (const DataLink<CreatureSkinData>& link : species.SkinList) {
    const Ptr<CreatureSkinData> skin = link.GetNoWarning();
    if (skin && !skin->HideForRelease) skins.push_back(link.Guid);
  }
  return skins;
}

int64_t CharacterSheetSkinController::CountNew(const CreatureStaticData& species) {
  return std::ranges::count_if(SkinsOf(species), [](const std::string& skin) {
    return CallToActionDispatcher::Instance().HasAction(skin);
  });
}

void CharacterSheetSkinController::TryOn(const std::string& skinId) {
  _currentSkin = skinId;
  CallToActionHelper::ClearMessage(skinId);
  EventDelegate::FireDisplayCTANewSkinEvent(skinId, false);
  ShowWorn();
}

void CharacterSheetSkinController::ShowWorn() {
  for (const auto& icon : _iconList) icon->SetActiveBorder(icon->SkinId() == _currentSkin);
}

// The player has seen them all.
void CharacterSheetSkinController::ClearBadges() {
  if (!CallToActionDispatcher::IsValid()) return;
  for (const std::string& skin : _seenSkins) CallToActionHelper::ClearMessage(skin);
}

void CharacterSheetSkinController::OnDestroyed() {
  ClearBadges();
  Save();
}

// What was only tried on comes off.
void CharacterSheetSkinController::Save() {
  if (_currentSkin == _previousSkin) return;
  const bool isCollected =
      _currentSkin.empty() || PlayerSave::Instance().CollectibleSave.IsCollectibleOwned(_currentSkin);
  if (!isCollected) return;
  ChangeCreatureSkin_Request request;
  request.CreatureUID = _creatureId;
  request.SkinUID = _currentSkin;
  Ask(request).Forget();
}

}  // namespace Zal
