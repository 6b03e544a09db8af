#include "features/tours/popup_tour_info.h"

#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "events/campaign_events.h"
#include "features/tours/tour_helper.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/collection_trip.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

void Toast(const char* text) { ToasterNotificationCenter::Instance().Post(text); }

}  // namespace

void PopupTourInfo::Open() {
  const bool isOpen = PopupManager::Instance().IsPopupOpen(POPUP_ID);
  if (!isOpen && TourHelper::IsTourActive()) PopupManager::Instance().Show(POPUP_ID);
}

void PopupTourInfo::Describe(Fields& fields) {
  PopupFighters::Describe(fields);
  fields("_tourEventTitle", _seasonTitle);
  fields("_mainEventTimerText", _seasonTimer);
}

void PopupTourInfo::ArrangeTemplate() {
  Arrange(PopupTag::Tour);
  PlaceSeason(*_seasonTitle, *_seasonTimer);
}

void PopupTourInfo::OnEnabled() {
  PopupFighters::OnEnabled();
  _listeners.Add(EventDelegate::TourSaveRetrieved, [this](const auto&) { Show(); });
  Show();
  if (TourHelper::IsTourTrackCompleted()) return Toast("IDS_TTE_TRACK_COMPLETION_DESC");
  if (TourHelper::GetOwnedCreatures().empty()) Toast("IDS_TTE_NO_ELIGIBLES_CREATED");
}

void PopupTourInfo::Show() {
  const auto season = TourHelper::GetTourEvent();
  const auto tour = TourHelper::GetTourBattleEvent();
  if (!season || !tour) return;
  ShowHead(Localize(tour->TitleLoc), Localize(tour->DescriptionLoc), tour);
  _seasonTitle->SetText(Localize("IDS_ASSAULT_EVENT_TITLE", {Localize(season->ThemeLoc)}));
  _seasonTimer->SetPreTextLocId("IDS_EVENT_ENDS_IN");
  _seasonTimer->CountDownTo(season);
  TourHelper::ShowBanner(*_banner);
  ShowFighters(Localize("IDS_TOUR_INFO"), TourHelper::GetEligibleCreatures(),
               TourHelper::GetUndiscoveredCreatures());
}

Ptr<IResourceCost> PopupTourInfo::GetRestoreCost(const Creature& creature) const {
  return TourHelper::GetRestoreCost(creature);
}

void PopupTourInfo::OnRosterCardClicked(const Ptr<Creature>& creature) {
  if (IsUnknown(*creature)) return Toast("IDS_TOASTER_TTE_COLLECT_DNA");
  if (!CanGrow(*creature)) return CreatureWays::ShowTooltip(creature->Data);
  OfferCollectionVisit(*creature, [] {
    PopupTourInfo::Open();
    EventDelegate::FireOpenTourInfoPopupEvent();
  });
}

}  // namespace Zal
