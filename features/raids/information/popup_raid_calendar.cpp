#include "features/raids/information/popup_raid_calendar.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/records/battles/raid_data.h"
#include "engine/core/contains.h"
#include "features/raids/information/popup_raid_info.h"
#include "features/raids/information/raid_creatures.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"

namespace Zal {

namespace {

constexpr int32_t DAYS = 7;
constexpr float TEXT_WIDTH = 250, GAP = 8, CARDS_WIDTH = 992 - TEXT_WIDTH - 2 * GAP;
constexpr std::array<const char*, DAYS> DAY_NAMES = {
    "IDS_SUNDAY", "IDS_MONDAY", "IDS_TUESDAY", "IDS_WEDNESDAY", "IDS_THURSDAY", "IDS_FRIDAY", "IDS_SATURDAY"};

}  // namespace

// --- A day

void RaidCalendarDayController::Describe(Fields& fields) {
  fields("_dayText", _dayText);
  fields("_list", _list);
}

void RaidCalendarDayController::ArrangeTemplate() {
  PlaceFromTop(*_dayText, GAP, 0, {TEXT_WIDTH, HEIGHT});
  StyleLabel(*_dayText, 40, Engine::TextAlignment::Centre);
  PlaceFromTop(Engine::RectOf(*_list), 2 * GAP + TEXT_WIDTH, 0, {CARDS_WIDTH, HEIGHT});
}

void RaidCalendarDayController::Initialize(const RaidDailyData& day, bool isToday) {
  _dayText->SetText(Localize(DAY_NAMES.at(static_cast<size_t>(day.Day))));
  _dayText->Colour = isToday ? Engine::Hex(0xFFC94D) : Engine::Colour();
  std::vector<std::string> known;
  std::vector<Ptr<RaidData>> raids;
  for (const DataLink<RaidData>& link : day.RaidList) {
    const Ptr<RaidData> raid = link.GetNoWarning();
    if (!raid || !BossOf(*raid) || Engine::Contains(known, link.Guid)) continue;
    known.push_back(link.Guid);
    raids.push_back(raid);
  }
  const float room = CARDS_WIDTH / float(std::max<size_t>(raids.size(), 1)) - GAP;
  const float size = std::min(SIZE, room / CreatureCard::WIDTH);
  float left = 0;
  _raids.Show(raids, [&](CreatureSlot& card, const Ptr<RaidData>& raid) {
    card.Owner().LocalScale = {size, size, 1};
    PlaceFromTop(card, left, GAP - CreatureCard::HEIGHT * (1 - size),
                 {CreatureCard::WIDTH, CreatureCard::HEIGHT});
    left += CreatureCard::WIDTH * size + GAP;
    card.ShowTheirCreature(BossOf(*raid));
    card.OnTapped = [raid] { PopupRaidInfo::OpenPopup(raid); };
  });
}

// --- The week

void PopupRaidCalendar::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_days", _days, Engine::Count{DAYS});
  fields("_closeButton", _closeButton);
}

void PopupRaidCalendar::ArrangeTemplate() {
  constexpr float MARGIN = 44, TOP = HEAD_BOTTOM + 16;
  PlaceHead(*_title, *_closeButton);
  for (size_t i = 0; i < _days.size(); i++) {
    PlaceFromTop(*_days[i], MARGIN, TOP + float(i) * (RaidCalendarDayController::HEIGHT + GAP),
                 {1080 - 2 * MARGIN, RaidCalendarDayController::HEIGHT});
  }
}

void PopupRaidCalendar::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_RAID_CALENDAR"));
  CloseOnClick(_closeButton);
}

void PopupRaidCalendar::SetPopupParameters(const Parameters& parameters) {
  auto week = parameters.getParam(RAID_CALENDAR_DATA_PARAM);
  const auto sinceMonday = [](const RaidDailyData& day) {
    return (static_cast<int32_t>(day.Day) + DAYS - 1) % DAYS;
  };
  std::ranges::stable_sort(week, {}, sinceMonday);
  const auto today = parameters.getParam(TODAY_PARAM, -1);
  for (size_t i = 0; i < _days.size(); i++) {
    _days[i]->Owner().SetActive(i < week.size());
    if (i < week.size()) _days[i]->Initialize(week[i], static_cast<int32_t>(week[i].Day) == today);
  }
}

void PopupRaidCalendar::ClosePopup() {
  PopupManager::Instance().Close(PopupRaidInfo::POPUP_ID);
  Popup::ClosePopup();
}

}  // namespace Zal
