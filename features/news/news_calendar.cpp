#include "features/news/news_calendar.h"

#include "content/localization/localization_loader.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/record_check.h"

namespace Zal {

using Type = NewsComponentType;

// --- Lists of mixed blocks

void NewsComponentFlattener::Describe(Fields& fields) {
  fields("ct", Type);
  fields("ncst", Subtitle);
  fields("nctb", TitleBar);
  fields("ncbt", BodyText);
  fields("nci", Image);
  fields("clg", CardListGrid);
  fields("ncdl", Deeplink);
  fields("at", Ability);
  fields("ncset", StrikeTable);
  fields("it", IconTable);
  fields("ncwc", WeeklyCalendar);
}

NewsBlock NewsComponentFlattener::GetBlock() const {
  switch (Type) {
    case NewsComponentType::BodyText:
      return {Type, BodyText};
    case NewsComponentType::Image:
      return {Type, Image};
    case NewsComponentType::CardListGrid:
      return {Type, CardListGrid};
    case NewsComponentType::Subtitle:
      return {Type, Subtitle};
    case NewsComponentType::TitleBar:
      return {Type, TitleBar};
    case NewsComponentType::Deeplink:
      return {Type, Deeplink};
    case NewsComponentType::StrikeEventTable:
      return {Type, StrikeTable};
    case NewsComponentType::AbilityTable:
      return {Type, Ability};
    case NewsComponentType::WeeklyCalendar:
      return {Type, WeeklyCalendar};
    case NewsComponentType::IconTable:
      return {Type, IconTable};
    case NewsComponentType::Undefined:
      break;
  }
  LogWrapper::LogError("Could not find news glimra component for news component type: " +
                       std::string(TextOf(Type)));
  return {Type, nullptr};
}

void AddBlocks(const NewsComponentFlatteners& flatteners, NewsBlocks& blocks) {
  for (const auto& flattener : flatteners) {
    if (flattener) blocks.push_back(flattener->GetBlock());
  }
}

// --- A day

void CalendarDayObject::Describe(Fields& fields) {
  fields("dlid", DayLocId);
  fields("cdnum", CalDayNum);
  fields("cdtb", TitleBar);
  fields("cdsdt", SupplyDropToggle);
  fields("cdsds", SupplyDropSubtitle);
  fields("cdsdb", SupplyDropBodyText);
  fields("cdsdcl", SupplyDropCardList);
  fields("cdset", StrikeEventToggle);
  fields("cdses", StrikeEventSubtitle);
  fields("cdseb", StrikeEventBodyText);
  fields("cdseta", StrikeEventTable);
  fields("cdtct", TreasureChaseToggle);
  fields("cdtcs", TreasureChaseSubtitle);
  fields("cdtcb", TreasureChaseBodyText);
  fields("cdtci", TreasureChaseImage);
  fields("cdac", AdditionalComponents);
}

bool CalendarDayObject::IsValid(const std::string& prefix) const {
  RecordCheck check(prefix);
  const auto isValid = [&prefix](const auto& part) { return part && part->IsValid(prefix); };
  check.Include(LocalizationLoader::ValidateLocalizedString(
      DayLocId, prefix + "The DayLocId is missing or invalid: " + DayLocId));
  check.Check(CalDayNum >= 1 && CalDayNum <= 31,
              Orvex::Format("The date {0} is out of range.", CalDayNum).c_str());
  check.Check(isValid(TitleBar), "TitleBar is invalid");
  if (SupplyDropToggle) {
    check.Check(isValid(SupplyDropSubtitle), "SupplyDropSubtitle is invalid");
    check.Check(isValid(SupplyDropBodyText), "SupplyDropBodyText is invalid");
    check.Check(isValid(SupplyDropCardList), "SupplyDropCardList is invalid");
  }
  if (StrikeEventToggle) {
    check.Check(isValid(StrikeEventSubtitle), "StrikeEventSubtitle is invalid");
    check.Check(isValid(StrikeEventBodyText), "StrikeEventBodyText is invalid");
    check.Check(isValid(StrikeEventTable), "StrikeEventTable is invalid");
  }
  if (TreasureChaseToggle) {
    check.Check(isValid(TreasureChaseSubtitle), "TreasureChaseSubtitle is invalid");
    check.Check(isValid(TreasureChaseBodyText), "TreasureChaseBodyText is invalid");
    check.Check(isValid(TreasureChaseImage), "TreasureChaseImage is invalid");
  }
  for (size_t i = 0; i < AdditionalComponents.size(); i++) {
    const auto& each = AdditionalComponents[i];
    check.Check(each && isValid(each->GetBlock().Component),
                Orvex::Format("Component at index: {0} is invalid", i).c_str());
  }
  return check.IsValid();
}

NewsBlocks CalendarDayObject::GetDailyNewsInfo() const {
  NewsBlocks blocks = {{Type::TitleBar, TitleBar}};
  if (SupplyDropToggle) {
    blocks.insert(blocks.end(), {{Type::Subtitle, SupplyDropSubtitle},
                                 {Type::BodyText, SupplyDropBodyText},
                                 {Type::CardListGrid, SupplyDropCardList}});
  }
  if (StrikeEventToggle) {
    blocks.insert(blocks.end(), {{Type::Subtitle, StrikeEventSubtitle},
                                 {Type::BodyText, StrikeEventBodyText},
                                 {Type::StrikeEventTable, StrikeEventTable}});
  }
  if (TreasureChaseToggle) {
    blocks.insert(blocks.end(), {{Type::Subtitle, TreasureChaseSubtitle},
                                 {Type::BodyText, TreasureChaseBodyText},
                                 {Type::Image, TreasureChaseImage}});
  }
  AddBlocks(AdditionalComponents, blocks);
  std::erase_if(blocks, [](const NewsBlock& block) { return !block.Component; });
  return blocks;
}

// --- The week

void GlimraComponentWeeklyCalendar::Describe(Fields& fields) {
  constexpr std::array<const char*, 7> KEYS = {"cdm", "cdtu", "cdw", "cdth", "cdf", "cdsa", "cdsu"};
  for (size_t i = 0; i < Days.size(); i++) fields(KEYS[i], Days[i]);
}

bool GlimraComponentWeeklyCalendar::IsValid(const std::string& prefix) const {
  constexpr std::array<const char*, 7> NAMES = {"Monday", "Tuesday",  "Wednesday", "Thursday",
                                                "Friday", "Saturday", "Sunday"};
  bool isValid = true;
  for (size_t i = 0; i < Days.size(); i++) {
    const bool isDayValid = Days[i] && Days[i]->IsValid(prefix + " CalDay - " + NAMES[i] + ": ");
    isValid = isValid && isDayValid;
  }
  return isValid;
}

}  // namespace Zal
