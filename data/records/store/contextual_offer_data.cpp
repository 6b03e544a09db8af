/*
 * Binds contextual offers and their shared settings to short keys, and checks single offers.
 * IsValid goes through the offer's own fields first, then through the conditions that only a
 * creature lab trigger has. Problems go to the log under the guid that the caller passes in, and
 * one is enough to make the answer false.
 */
#include "data/records/store/contextual_offer_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"

namespace Zal {

EnumerationNames NamesOf(TriggerType) {
  static constexpr auto NAMES = NumberedNames("OnEnter", "OnExit");
  return NAMES;
}

void ContextualOffersConfiguration::Describe(Fields& fields) {
  fields("gcap", GlobalCooldownAfterPurchase);
  fields("gcnp", GlobalCooldownNoPurchase);
  fields("odis", OfferDurationInShop);
}

void ContextualOfferData::Describe(Fields& fields) {
  fields("ie", IsEnabled);
  fields("dn", DebugName);
  fields("tl", TitleLoc);
  fields("sl", SubtitleLoc);
  fields("dl", DescriptionLoc);
  fields("c3d", Creature3d);
  fields("b3d", Background3dImageCDN);
  fields("b2d", Banner2dImageCDN);
  fields("iq", IsQueueable);
  fields("iotf", IsOneTimeOffer);
  fields("rc", ResetCooldown);
  fields("tt", TriggerType);
  fields("t", Trigger);
  fields("r", Rewards);
}

namespace {

// An empty list and one whose links all lead nowhere count the same: as not filled in.
template <class T>
bool LeadsAnywhere(const std::vector<DataLink<T>>& links) {
  return std::ranges::any_of(links, [](const auto& link) { return bool(link.GetNoWarning()); });
}

}  // namespace

bool ContextualOfferData::IsValid(const std::string& guid) const {
  // Starting from IsEnabled makes a switched-off offer invalid without a message. The lambda
  // doesn't end IsValid, so one call reports several problems: an offer without a name and with
  // two dead rewards logs three errors.
  bool isValid = IsEnabled;
  const auto fail = [&](const char* problem) {
    LogWrapper::LogErrorFormat(LogGroup::Data, problem, guid);
    isValid = false;
  };
  if (DebugName.empty()) fail("ContextualOffer data {0} doesn't have a Debug Name. Removing offer.");
  if (Rewards.empty()) fail("ContextualOffer data {0} doesn't have any rewards. Removing offer.");
  for (const DataLink<StoreItemData>& reward : Rewards) {
    if (!reward.GetNoWarning()) fail("ContextualOffer data {0} contains a null reward. Removing offer.");
  }
  if (!Trigger) fail("ContextualOffer data {0} doesn't have a trigger. Removing offer.");
  const auto lab = Trigger.As<CreatureLabTriggerData>();
  // The checks below are only about what can't stand beside a whitelist; a rarity with a blacklist
  // is allowed.
  if (!lab || !LeadsAnywhere(lab->CreatureWhitelist)) return isValid;
  if (lab->CreatureRarity.GetNoWarning()) {
    fail(
        "ContextualOffer data {0} creatureLab trigger should not contain both a CreatureRarity and "
        "CreatureWhiteList. Removing offer.");
  }
  if (LeadsAnywhere(lab->CreatureBlacklist)) {
    fail(
        "ContextualOffer data {0} creatureLab trigger should not contain both a CreatureBlackList and a "
        "CreatureWhiteList. Removing offer.");
  }
  return isValid;
}

// Compares guids alone, so a reward's link needn't lead anywhere to match.
bool ContextualOfferData::Sells(const std::string& itemGuid) const {
  return Engine::Contains(Rewards, itemGuid, &DataLink<StoreItemData>::Guid);
}

}  // namespace Zal
