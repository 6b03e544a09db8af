#include "features/raids/information/popup_raid_calendar.h"

#include <algorithm>

#include "core/util/localize.h"
#include "creatures/cards/card_parts.h"
#include "data/records/battles/raid_data.h"
#include "features/raids/information/popup_raid_info.h"
#include "features/raids/information/raid_opponents.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr int32_t DAYS = 7, RAIDS_OF_A_DAY = 3;
constexpr float TEXT_WIDTH = 250, GAP = 8;
constexpr std::array<const char*, DAYS> DAY_NAMES = {
    "IDS_SUNDAY", "IDS_MONDAY", "IDS_TUESDAY", "IDS_WEDNESDAY", "IDS_THURSDAY", "IDS_FRIDAY", "IDS_SATURDAY"};

}  // namespace

// --- A day

void RaidCalendarDayController::Describe(Fields& fields) {
  fields("_dayText", _dayText);
  fields("_raids", _raids, Engine::Count{RAIDS_OF_A_DAY});
}

void RaidCalendarDayController::ArrangeTemplate() {
  PlaceFromTop(*_dayText, GAP, 0, {TEXT_WIDTH, HEIGHT});
  StyleLabel(*_dayText, 40, Engine::TextAlignment::Centre);
  for (int32_t i = 0; i < RAIDS_OF_A_DAY; i++) {
    CreatureSlot& card = *_raids[static_cast<size_t>(i)];
    card.Owner().LocalScale = {SIZE, SIZE, 1};
    PlaceFromTop(card, 2 * GAP + TEXT_WIDTH + float(i) * (CreatureCard::WIDTH * SIZE + GAP),
                 GAP - CreatureCard::HEIGHT * (1 - SIZE), {CreatureCard::WIDTH, CreatureCard::HEIGHT});
  }
}

void RaidCalendarDayController::Initialize(const RaidDailyData& day) {
  _dayText->SetText(Localize(DAY_NAMES.at(static_cast<size_t>(day.Day))));
  std::vector<std::string> shown;
  for (const auto& card : _raids) card->Owner().SetActive(false);
  for (const DataLink<RaidData>& link : day.RaidList) {
    const Ptr<RaidData> raid = link.GetNoWarning();
    const Ptr<Creature> boss = raid ? RaidOpponents::BossOf(*raid) : nullptr;
    if (!boss || shown.size() == _raids.size() || std::ranges::find(shown, link.Guid) != shown.end())
      continue;
    CreatureSlot& card = *_raids[shown.size()];
    shown.push_back(link.Guid);
    card.Owner().SetActive(true);
    card.ShowTheirCreature(boss);
    card.OnTapped = [raid] { PopupRaidInfo::OpenPopup(raid); };
  }
}

// --- The week

void PopupRaidCalendar::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_days", _days, Engine::Count{DAYS});
  fields("_closeButton", _closeButton);
}

void PopupRaidCalendar::ArrangeTemplate() {
  constexpr float MARGIN = 44, BUTTON = 84, HEAD = 40, TOP = HEAD + BUTTON + 16;
  PlaceFromTop(*_title, MARGIN + BUTTON, HEAD, {1080 - 2 * (MARGIN + BUTTON), BUTTON});
  PlaceFromTop(*_closeButton, 1080 - MARGIN - BUTTON, HEAD, {BUTTON, BUTTON});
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
  const auto week = parameters.getParam<std::vector<RaidDailyData>>(RAID_CALENDAR_DATA_PARAM);
  for (size_t i = 0; i < _days.size(); i++) {
    _days[i]->Owner().SetActive(i < week.size());
    if (i < week.size()) _days[i]->Initialize(week[i]);
  }
}

void PopupRaidCalendar::ClosePopup() {
  PopupManager::Instance().Close(PopupRaidInfo::POPUP_ID);
  Popup::ClosePopup();
}

}  // namespace Zal
