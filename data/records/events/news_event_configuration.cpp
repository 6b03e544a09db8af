#include "data/records/events/news_event_configuration.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

EnumerationNames NamesOf(NewsComponentType) {
  static constexpr auto NAMES =
      NumberedNames("", "bt", "img", "clg", "st", "tb", "dl", "set", "at", "wc", "it");
  return NAMES;
}

std::string_view TextOf(NewsComponentType type) {
  static constexpr std::array<std::string_view, 11> TEXTS = {
      "Undefined", "BodyText",         "Image",        "CardListGrid",   "Subtitle", "TitleBar",
      "Deeplink",  "StrikeEventTable", "AbilityTable", "WeeklyCalendar", "IconTable"};
  const auto number = static_cast<size_t>(type);
  return TEXTS[number < TEXTS.size() ? number : 0];
}

TemplateLink NewsEventConfiguration::GetComponentPrefab(NewsComponentType type) const {
  switch (type) {
    case NewsComponentType::BodyText:
      return ComponentBodyTextPrefab;
    case NewsComponentType::Image:
      return ComponentImagePrefab;
    case NewsComponentType::CardListGrid:
      return ComponentCardListGridPrefab;
    case NewsComponentType::Subtitle:
      return ComponentSubtitlePrefab;
    case NewsComponentType::TitleBar:
      return ComponentTitleBarPrefab;
    case NewsComponentType::Deeplink:
      return ComponentDeeplinkPrefab;
    case NewsComponentType::StrikeEventTable:
      return ComponentStrikeTablePrefab;
    case NewsComponentType::AbilityTable:
      return ComponentAbilityTablePrefab;
    case NewsComponentType::WeeklyCalendar:
      return ComponentWeeklyCalendarPrefab;
    case NewsComponentType::IconTable:
      return ComponentIconTablePrefab;
    case NewsComponentType::Undefined:
      break;
  }
  LogWrapper::LogError("Could not find prefab for news component type: " + std::string(TextOf(type)));
  return TemplateLink();
}

ImageLink NewsEventConfiguration::GetPveDifficultyIcon(size_t difficulty) const {
  return difficulty < PVEDifficultyIcons.size() ? PVEDifficultyIcons[difficulty] : ImageLink();
}

void NewsEventConfiguration::Describe(Fields& fields) {
  fields("fnp", FeaturedNewsPrefab);
  fields("cbtp", ComponentBodyTextPrefab);
  fields("cst", ComponentSubtitlePrefab);
  fields("ctb", ComponentTitleBarPrefab);
  fields("cip", ComponentImagePrefab);
  fields("cclgp", ComponentCardListGridPrefab);
  fields("cdlp", ComponentDeeplinkPrefab);
  fields("cwcp", ComponentWeeklyCalendarPrefab);
  fields("cstp", ComponentStrikeTablePrefab);
  fields("cat", ComponentAbilityTablePrefab);
  fields("cit", ComponentIconTablePrefab);
  fields("sedi", PVEDifficultyIcons);
}

}  // namespace Zal
