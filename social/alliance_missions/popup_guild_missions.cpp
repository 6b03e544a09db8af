#include "social/alliance_missions/popup_guild_missions.h"

#include "core/util/localize.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/scrolled_list.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, GAP = 24, LINE = 60;

}  // namespace

void PopupGuildMissions::Open() {
  if (GuildProvider::Instance().HasGuild()) PopupManager::Instance().Show(POPUP_ID);
}

void PopupGuildMissions::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_hint", _hint);
  fields("_timerText", _timerText);
  fields("_scrollRect", _scrollRect);
  fields("_closeButton", _closeButton);
}

void PopupGuildMissions::ArrangeTemplate() {
  const float width = TierTrackCard::WIDTH;
  PlaceHead(*_title, *_closeButton);
  PlaceFromTop(*_timerText, MARGIN, HEAD_BOTTOM + GAP, {width, LINE});
  PlaceFromTop(*_hint, MARGIN, HEAD_BOTTOM + GAP, {width, LINE});
  _hint->Alignment = Engine::TextAlignment::Centre;
  Engine::RectTransform& list = Engine::RectOf(*_scrollRect);
  list.Stretch();
  list.SetOffsetMin({MARGIN, MARGIN});
  list.SetOffsetMax({-MARGIN, -HEAD_BOTTOM - LINE - 2 * GAP});
  _scrollRect->ScrollsHorizontally = false;
}

void PopupGuildMissions::OnCreated() { _container = BeginAtTop(*_scrollRect); }

void PopupGuildMissions::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_GUILDMISSION_SCREENTITLE"));
  _timerText->SetPreTextLocId("IDS_GUILDMISSION_NEXT");
  CloseOnClick(_closeButton);
  _listeners.Add(EventDelegate::GuildMissionListUpdatedEvent, this, &PopupGuildMissions::Refresh);
  _listeners.Add(_timerText->Callback, [] { GuildMissionManager::Instance().Refresh(); });
  GuildMissionManager::Instance().Refresh();
  Refresh();
}

void PopupGuildMissions::Refresh() {
  // He was removed from the alliance, or it has ended.
  if (!GuildProvider::Instance().HasGuild()) return ClosePopup();
  const GuildMissionManager& missions = GuildMissionManager::Instance();
  missions.RememberAsSeen();
  float top = 0;
  _cards.Show(missions.Shown(), [&](TierTrackCard& card, const Ptr<TierTrack>& track) {
    const float height = TierTrackCard::HeightFor(*track);
    PlaceFromTop(card, 0, top, {TierTrackCard::WIDTH, height});
    top += height + GAP;
    card.Show(track);
  });
  _scrollRect->Content->SetSizeDelta({0, top});
  const bool hasTimer = _cards.Count() > 0 && !missions.IsOldWeek();
  _timerText->Owner().SetActive(hasTimer);
  _hint->Owner().SetActive(!hasTimer);
  _hint->SetText(Localize(missions.IsOldWeek() ? "IDS_GUILDMISSION_OLD_WEEK" : "IDS_ALLIANCE_LOADING"));
  if (!hasTimer) return;
  _timerText->NetTimer.SetEndTimestamp(missions.NextGenerationTime());
  _timerText->StartTimer();
}

}  // namespace Zal
