#include "features/news/news_events.h"

#include "base/liveops/glimra_types.h"
#include "base/liveops/serialization_parser.h"
#include "base/values/text.h"
#include "content/localization/localization_loader.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/record_check.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "session/player/player_save.h"

namespace Zal {

using Type = NewsComponentType;

namespace {

const Orvex::GlimraType<NewsCenterGenericEvent> GENERIC("D37D2B76-918A-4D66-A91D-2389D9A2418C");
const Orvex::GlimraType<NewsCenterWelcomeBackGuideEvent> GUIDE("5199580E-0496-4A3D-8EE3-5979AC8C4D41");
const Orvex::GlimraType<NewsCenterWelcomeBackRecapEvent> RECAP("B4B777F9-ABA1-4394-BA1C-DB46E3106F94");
const Orvex::GlimraType<NewsCenterAllianceMissionEvent> ALLIANCES("984B8528-A077-4356-A787-08F7CF99B6A2");
const Orvex::GlimraType<NewsCenterHybridPursuitEvent> PURSUIT("CCF338D8-0452-4521-8AE7-84D45105E972");
const Orvex::GlimraType<NewsCenterNewCreatureEvent> CREATURE("D199BB29-3BE3-4123-BFF2-B3521997DAF3");
const Orvex::GlimraType<NewsCenterSaleEvent> SALE("19266603-871C-447A-AE9C-A34D353AE91F");
const Orvex::GlimraType<NewsCenterSpecialEvent> SPECIAL("2644E308-9A27-46B3-93BC-0F8DB8208F0B");
const Orvex::GlimraType<NewsCenterWeeklyCalendarEvent> CALENDAR("5F353057-C5B6-40D4-8D9A-4A5BCF3DF46F");

struct NewsTypeName {
  std::string_view InData, InReports;
};
constexpr NewsTypeName NEWS_TYPES[] = {
    {"aca", "AllianceChampionshipActive"},
    {"ace", "AllianceChampionshipEnding"},
    {"amrc", "AllianceMissionRewardChange"},
    {"cs", "CommunitySpotlight"},
    {"dmrc", "DailyMissionRewardChange"},
    {"esd", "EsdShowcase"},
    {"ga", "GeneralAnnouncement"},
    {"gloe", "GeneralLiveOpsEvent"},
    {"gm", "GeneralMaintenance"},
    {"htp", "HowToPlay"},
    {"hp", "HybridPursuit"},
    {"nch", "NewCreatureHighlight"},
    {"nfh", "NewFeatureHighlight"},
    {"o", "Offer"},
    {"r", "Raid"},
    {"rn", "ReleaseNotes"},
    {"sa", "SeasonActive"},
    {"se", "SeasonEnding"},
    {"sc", "SocialCallout"},
    {"s", "Survey"},
    {"ta", "TournamentActive"},
    {"te", "TournamentEnded"},
    {"tt", "TournamentTeaser"},
    {"wc", "WeeklyCalendar"},
    {"wb", "WelcomeBack"},
    {"wbg", "WelcomeBackGuide"},
    {"wbr", "WelcomeBackRecap"},
};

}  // namespace

EnumerationNames NamesOf(NewsType) {
  static const auto NAMES = [] {
    std::array<Engine::EnumerationName, std::size(NEWS_TYPES)> names{};
    for (size_t i = 0; i < names.size(); i++) names[i] = {int64_t(i), NEWS_TYPES[i].InData};
    return names;
  }();
  return NAMES;
}

std::string TextOf(NewsType type) { return std::string(NEWS_TYPES[size_t(type)].InReports); }

// --- What all have in common

void NewsCenterBaseEvent::Describe(Fields& fields) {
  fields("nin", NewsItemName);
  fields("nt", NewsType);
  fields("t", Title);
  fields("sd", ShortDescription);
  fields("pico", PreviewImageCDNPath);
  fields("bico", BannerImageCDNPath);
  fields("sb", ShowBanner);
  fields("btlid", BannerText);
  fields("st", ShowTimer);
  fields("tplid", TimerPreTextID);
  fields("hfc", HideForCoppa);
}

bool NewsCenterBaseEvent::IsValid() const {
  const std::string prefix =
      "NewsCenterBaseEvent (campaign: " + TemporalName + " TrackingEventId: " + TrackingId + "): ";
  RecordCheck check(prefix);
  check.Check(Title && Title->IsValid(prefix), "Title is invalid");
  check.Check(ShortDescription && ShortDescription->IsValid(prefix), "ShortDescription is invalid");
  check.Check(!PreviewImageCDNPath.empty(), "PreviewImageCDNPath is invalid");
  check.Check(!BannerImageCDNPath.empty(), "BannerImageCDNPath is invalid");
  if (ShowTimer && !TimerPreTextID.empty()) {
    check.Include(LocalizationLoader::ValidateLocalizedString(
        TimerPreTextID, prefix + "The TimerPreTextID is missing or invalid."));
  }
  const NewsBlocks blocks = GetBlocks();
  check.Check(!blocks.empty(), "No components were set on event");
  // The rest is worth reading without one that is broken.
  for (size_t i = 0; i < blocks.size(); i++) {
    if (!blocks[i].Component || !blocks[i].Component->IsValid(prefix))
      LogWrapper::LogError(prefix + Orvex::Format("Component at index: {0} is invalid", i));
  }
  return check.IsValid();
}

std::string NewsCenterBaseEvent::GetTitle() const { return Title ? Title->GetText() : ""; }
std::string NewsCenterBaseEvent::GetShortDescription() const {
  return ShortDescription ? ShortDescription->GetText() : "";
}

std::string NewsCenterBaseEvent::GetDate() const {
  return LocalizationLoader::GetLocalizedShortDate(Date == Orvex::DateTime() ? Actual.UtcBeginAt.Date()
                                                                             : Date);
}

bool NewsCenterBaseEvent::IsNewsRead() const {
  return !TrackingId.empty() &&
         Engine::Contains(PlayerSave::Instance().PlayerStatus->ReadEventList, TrackingId);
}

// --- Of any blocks

void NewsCenterGenericEvent::Describe(Fields& fields) {
  fields("nc", Components);
  NewsCenterBaseEvent::Describe(fields);
}

NewsBlocks NewsCenterGenericEvent::GetBlocks() const {
  NewsBlocks blocks;
  if (Components) AddBlocks(*Components, blocks);
  return blocks;
}

// Children see no links that lead out of the game.
bool NewsCenterGenericEvent::IsValid() const {
  const bool isChild = RunningGame::Current().IsChild();
  for (const NewsBlock& block : GetBlocks()) {
    const auto text = block.Component.As<GlimraComponentText>();
    if (isChild && text && (HideForCoppa || Engine::Contains(Localize(text->TextLocKey()), "<link=")))
      return false;
  }
  return NewsCenterBaseEvent::IsValid();
}

// --- Of fixed blocks

void NewsCenterAllianceMissionEvent::Describe(Fields& fields) {
  fields("amd", DeepLink);
  fields("amb", BodyText);
  fields("ams1", Subtitle1);
  fields("amclg1", CardList1);
  fields("ams2", Subtitle2);
  fields("amclg2", CardList2);
  NewsCenterBaseEvent::Describe(fields);
}
NewsBlocks NewsCenterAllianceMissionEvent::GetBlocks() const {
  return {{Type::Deeplink, DeepLink},      {Type::BodyText, BodyText},  {Type::Subtitle, Subtitle1},
          {Type::CardListGrid, CardList1}, {Type::Subtitle, Subtitle2}, {Type::CardListGrid, CardList2}};
}

void NewsCenterHybridPursuitEvent::Describe(Fields& fields) {
  fields("hpb", BodyText);
  fields("hpb2", BodyText2);
  fields("hpclg", CardList);
  NewsCenterBaseEvent::Describe(fields);
}
NewsBlocks NewsCenterHybridPursuitEvent::GetBlocks() const {
  return {{Type::BodyText, BodyText}, {Type::BodyText, BodyText2}, {Type::CardListGrid, CardList}};
}

void NewsCenterNewCreatureEvent::Describe(Fields& fields) {
  fields("ncb", BodyText);
  fields("ncclg", CardList);
  fields("ncd", Deeplink);
  NewsCenterBaseEvent::Describe(fields);
}
NewsBlocks NewsCenterNewCreatureEvent::GetBlocks() const {
  return {{Type::BodyText, BodyText}, {Type::CardListGrid, CardList}, {Type::Deeplink, Deeplink}};
}

void NewsCenterSaleEvent::Describe(Fields& fields) {
  fields("sid", DeepLink);
  fields("sib", BodyText);
  NewsCenterBaseEvent::Describe(fields);
}
NewsBlocks NewsCenterSaleEvent::GetBlocks() const {
  return {{Type::Deeplink, DeepLink}, {Type::BodyText, BodyText}};
}

void NewsCenterSpecialEvent::Describe(Fields& fields) {
  fields("sed", DeepLink);
  fields("seb", BodyText);
  NewsCenterBaseEvent::Describe(fields);
}
NewsBlocks NewsCenterSpecialEvent::GetBlocks() const {
  return {{Type::Deeplink, DeepLink}, {Type::BodyText, BodyText}};
}

void NewsCenterWeeklyCalendarEvent::Describe(Fields& fields) {
  fields("wchc", HeaderComponents);
  fields("cdl", CalendarDays);
  fields("wcfc", FooterComponents);
  NewsCenterBaseEvent::Describe(fields);
}
NewsBlocks NewsCenterWeeklyCalendarEvent::GetBlocks() const {
  NewsBlocks blocks;
  AddBlocks(HeaderComponents, blocks);
  blocks.push_back({Type::WeeklyCalendar, CalendarDays});
  AddBlocks(FooterComponents, blocks);
  return blocks;
}

// --- What opens with the player's level

Ptr<NewsCenterBaseEvent> ReadUnlockNews(const UnlockNews& news) {
  const auto read = New<NewsCenterGenericEvent>();
  try {
    Orvex::SerializationParser::FromJsonOverwrite(Orvex::JsonValue::Parse(news.Json), *read);
  } catch (const Engine::Error& error) {
    LogWrapper::LogError(std::string("The news of a feature can't be read: ") + error.what());
    return nullptr;
  }
  read->Date = Orvex::DateTime::FromUnixMilliseconds(news.Date);
  return read;
}

}  // namespace Zal
