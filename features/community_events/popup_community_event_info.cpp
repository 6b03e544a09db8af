#include "features/community_events/popup_community_event_info.h"

#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "features/community_events/community_events.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float PICTURE = 320;

std::string OneOf(const std::string& key, const std::string& otherwise) {
  return Localize(key.empty() ? otherwise : key);
}

class HowItWorksPanel : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_title", _title);
    fields("_description", _description);
  }

 private:
  void OnCreated() override {
    const auto event = CommunityEventsManager::Current();
    if (!event) return;
    const CommunityEventObject& what = *event->CommunityEventObject;
    _title->SetText(OneOf(what.RestrictionsGoalTitleLocId, what.TitleLocId));
    const std::string& how = what.RestrictionsGoalDescriptionLocId;
    _description->SetText(
        Localize(how.empty() ? "IDS_COMMUNITY_HOW_DESC" : how, {what.PlayerMinimumRequirement}));
  }

  Ref<Text> _title, _description;
};

class WhatCountsPanel : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_title", _title);
    fields("_picture", _picture);
    fields("_description", _description);
    fields("_creaturesButton", _creaturesButton);
  }
  void ArrangeTemplate() override { _picture->FitWidth(PICTURE); }

 private:
  void OnCreated() override {
    SetLabel(*_creaturesButton, Localize("IDS_COMMUNITY_CREATURES"));
    _creaturesButton->Clicked.Add([] { PopupManager::Instance().Show(PopupCommunityCreatures::POPUP_ID); });
    const auto event = CommunityEventsManager::Current();
    if (!event) return;
    const CommunityEventObject& what = *event->CommunityEventObject;
    _title->SetText(Localize("IDS_COMMUNITY_RULES"));
    _description->SetText(OneOf(what.RestrictionsDescriptionLocId, what.DescriptionLocId));
    _creaturesButton->Owner().SetActive(what.HasCreatureConstraints());
    ShowPicture(what.RestrictionImage);
  }
  void ShowPicture(const Ptr<BigOfferImageObject>& picture) {
    const bool isBundled = picture && picture->ImageSource == BigOfferImageObject::Source::Bundle;
    const auto asset = isBundled ? picture->ImageBundle.GetNoWarning() : std::nullopt;
    const bool isOnNetwork = picture && !isBundled && !picture->ImageCdn.empty();
    _picture->Owner().SetActive(asset || isOnNetwork);
    if (asset) _picture->LoadImageFromBundle(*asset);
    if (isOnNetwork) _picture->ShowPicture(picture->ImageCdn);
  }

  Ref<Text> _title;
  Ref<NewsPicture> _picture;
  Ref<Text> _description;
  Ref<Button> _creaturesButton;
};

}  // namespace

void PopupCommunityEventInfo::Open(bool showsRestrictions) {
  if (!CommunityEventsManager::Current()) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(SHOW_RESTRICTIONS_PANEL, showsRestrictions);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCommunityEventInfo::SetPopupParameters(const Parameters& parameters) {
  MultiPanelController::SetPopupParameters(parameters);
  const auto event = CommunityEventsManager::Current();
  if (!event) return ClosePopup();
  SetTitle(Localize(event->CommunityEventObject->TitleLocId));
  std::vector<Panel> panels = {TemplateOf<HowItWorksPanel>()};
  const bool hasRestrictions = event->CommunityEventObject->HasRestrictions();
  if (hasRestrictions) panels.push_back(TemplateOf<WhatCountsPanel>());
  SetPanelsAndDisplay(panels);
  if (hasRestrictions && parameters.getParam(SHOW_RESTRICTIONS_PANEL)) ShowPanel(1);
}

// --- Which creatures count

void PopupCommunityCreatures::OnEnabled() {
  PopupFighters::OnEnabled();
  const auto event = CommunityEventsManager::Current();
  if (!event) return ClosePopup();
  const CommunityEventObject& what = *event->CommunityEventObject;
  ShowHead(Localize(what.TitleLocId), OneOf(what.RestrictionsDescriptionLocId, what.DescriptionLocId), event);
  const bool isMet = what.EventType == CommunityEventType::DartCreatures;
  CreaturePicker::Creatures known, unknown;
  for (const auto& [guid, species] : GetTable<CreatureStaticData>()) {
    if (!species->IsReleased() || !(isMet ? species->EnabledInGeo : species->EnabledInLab)) continue;
    const auto his = PlayerSave::Instance().GetCreature(guid);
    const auto creature = his ? his : New<Creature>();
    if (!his) {
      creature->CreatureDataId = guid;
      creature->Initialize();
    }
    if (creature->Data && what.DoesCreatureMatchFilters(*creature))
      (his ? known : unknown).push_back(creature);
  }
  ShowFighters(Localize("IDS_COMMUNITY_CREATURES"), known, unknown);
}

void PopupCommunityCreatures::OnRosterCardClicked(const Ptr<Creature>& creature) {
  if (IsUnknown(*creature)) return ToasterNotificationCenter::Instance().Post("IDS_COMMUNITY_UNKNOWN");
  CreatureWays::ShowTooltip(creature->Data);
}

void PopupCommunityCreatures::MarkCard(CreaturePickerCard& card) const {
  const auto& creature = card.GetCreature();
  if (!creature || !IsUnknown(*creature)) return;
  card.Card().ShowSpecies(*creature->Data, CardLook::Unknown);
  card.Card().ShowLine(CreatureCard::Line::None);
}

}  // namespace Zal
