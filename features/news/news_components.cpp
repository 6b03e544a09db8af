#include "features/news/news_components.h"

#include "base/values/text.h"
#include "content/localization/localization_loader.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/record_check.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"

namespace Zal {

namespace {

bool HasText(const std::string& key, const std::string& message) {
  return LocalizationLoader::ValidateLocalizedString(key, message + key);
}

}  // namespace

// --- Texts

void GlimraComponentText::Describe(Fields& fields) {
  fields("t", TextLocKeyRaw);
  fields("tv", TextVariables);
}

std::string GlimraComponentText::TextLocKey() const { return std::string(Orvex::Trim(TextLocKeyRaw)); }

std::string GlimraComponentText::GetText() const {
  return LocalizationLoader::ReplaceLocArgWithVariables(TextLocKey(), TextVariables);
}

bool GlimraComponentText::IsValid(const std::string& prefix) const {
  const std::string beginning = prefix + "GlimraComponentText: ";
  RecordCheck check(beginning);
  check.Include(HasText(TextLocKey(), beginning + "The TextLocKey is missing or invalid: "));
  for (size_t i = 0; TextVariables && i < TextVariables->size(); i++) {
    const std::string problem = Orvex::Format("The TextVariables with index: {0} is missing or invalid.", i);
    check.Check(!TextVariables->at(i).empty(), problem.c_str());
  }
  return check.IsValid();
}

// --- Pictures and cards

EnumerationNames NamesOf(NewsImageSize) {
  static constexpr std::array<Engine::EnumerationName, 3> NAMES = {{{1, "l"}, {2, "m"}, {4, "s"}}};
  return NAMES;
}

void GlimraComponentImage::Describe(Fields& fields) {
  fields("ncip", ImageCDNPath);
  fields("is", ImageSize);
}

bool GlimraComponentImage::IsValid(const std::string& prefix) const {
  RecordCheck check(prefix + "GlimraComponentImage: ");
  check.Check(!ImageCDNPath.empty(), "CDN Image is not set.");
  return check.IsValid();
}

void GlimraComponentCardListGrid::Describe(Fields& fields) { fields("rdn", DevNames); }

bool GlimraComponentCardListGrid::IsValid(const std::string& prefix) const {
  RecordCheck check(prefix + "GlimraComponentCardListGrid: ");
  check.Check(!DevNames.empty(), "List of resource devNames cannot be null or empty");
  return check.IsValid();
}

void GlimraComponentIconTable::Describe(Fields& fields) {
  fields("icip", ImageCDNPath);
  fields("itt", IconDescription);
}

// It is of use without its icon.
bool GlimraComponentIconTable::IsValid(const std::string& prefix) const {
  const std::string beginning = prefix + "GlimraComponentIconTable: ";
  if (ImageCDNPath.empty()) LogWrapper::LogError(beginning + "CDN Icon is not set.");
  if (IconDescription) return IconDescription->IsValid(prefix + " glimra component icon table");
  LogWrapper::LogError(beginning + "TextLocKey is missing");
  return false;
}

// --- Links

void GlimraComponentDeeplink::Describe(Fields& fields) {
  fields("dt", ButtonText);
  fields("dlr", Location);
  fields("sss", StoreSectionLocation);
  fields("ssi", StoreSpecificItem);
  fields("td", Tournament);
}

bool GlimraComponentDeeplink::IsValid(const std::string& prefix) const {
  return ButtonText && ButtonText->IsValid(prefix + " glimra component deeplink");
}

// --- Strikes

EnumerationNames NamesOf(NCDifficultyEnum) {
  static constexpr auto NAMES = NumberedNames("fr", "be", "ex", "ad", "ep", "ma");
  return NAMES;
}

void NCStrikeEventRow::Describe(Fields& fields) {
  fields("ip", IncubatorCdnPath);
  fields("di", Difficulty);
  fields("sn", StrikeName);
  fields("sd", StrikeDifficulty);
  fields("sdcn", StrikeDayCounter);
}

bool NCStrikeEventRow::IsValid(const std::string& prefix) const {
  RecordCheck check(prefix);
  check.Check(!IncubatorCdnPath.empty(), "Incubator CDN Image is not set.");
  check.Include(HasText(std::string(Orvex::Trim(StrikeName)),
                        prefix + "The StrikeName Loc ID is missing or invalid: "));
  check.Include(HasText(std::string(Orvex::Trim(StrikeDifficulty)),
                        prefix + "The StrikeDifficulty Loc ID is missing or invalid: "));
  if (StrikeDayCounter) check.Include(StrikeDayCounter->IsValid(prefix));
  return check.IsValid();
}

void GlimraComponentStrikeTable::Describe(Fields& fields) { fields("ser", StrikeEventRows); }

bool GlimraComponentStrikeTable::IsValid(const std::string& prefix) const {
  RecordCheck check("");
  check.Check(!StrikeEventRows.empty(), "No Event Rows were set on Strike Event Table");
  for (size_t i = 0; i < StrikeEventRows.size(); i++) {
    const std::string beginning = prefix + Orvex::Format("Event Row at index: {0}: ", i + 1);
    check.Check(StrikeEventRows[i] && StrikeEventRows[i]->IsValid(beginning),
                (beginning + "is invalid").c_str());
  }
  return check.IsValid();
}

// --- Abilities

void GlimraComponentAbility::Describe(Fields& fields) {
  fields("mag", MainAbilityGuid);
  fields("sag", SecondAbilityGuid);
  fields("rp", IsReactivePassive);
  fields("si", IsSwapIn);
  fields("ca", IsCounterAttack);
  fields("ooe", IsOnOpponentEscape);
  fields("ra", IsRevengeAbility);
  fields("ta", IsThresholdAbility);
  fields("miaf", IconActFirst);
  fields("mip", IconPrecise);
  fields("mir", IconRevenge);
  fields("mita", IconTargeting);
  fields("mith", IconThreshold);
}

bool GlimraComponentAbility::IsValid(const std::string& /*prefix*/) const {
  if (IsReactivePassive) return bool(DataLink<ReactivePassiveStaticData>(MainAbilityGuid).GetNoWarning());
  const auto isAbility = [](const std::string& guid) {
    return bool(DataLink<AbilityStaticData>(guid).GetNoWarning());
  };
  const bool needsSecond = IsRevengeAbility || IsThresholdAbility;
  return isAbility(MainAbilityGuid) && (!needsSecond || isAbility(SecondAbilityGuid));
}

}  // namespace Zal
