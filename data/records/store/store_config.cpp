#include "data/records/store/store_config.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

EnumerationNames NamesOf(StoreFront) {
  static constexpr auto NAMES = NumberedNames("b", "bp", "gg");
  return NAMES;
}

void StoreSectionData::Describe(Fields& fields) {
  fields("sid", SectionId);
  fields("sty", SectionType);
  fields("stn", TitleName);
  fields("stbc", TitleBackgroundColor);
  fields("src", RedirectCategory);
  fields("sasc", AnalyticSubContext);
  fields("ssi", StoreItems);
  fields("hdc", HeaderCurrency);
}

void StoreConfigData::Describe(Fields& fields) { fields("ssl", Sections); }

void StoreConfigObject::Describe(Fields& fields) {
  fields("sf", StoreFrontType);
  fields("ssl", Sections);
}

void StoreItemsPurchaseLimit::Describe(Fields& fields) {
  fields("l", PurchaseLimit);
  fields("r", ResetTimeUtc);
  fields("si", StoreItems);
}

std::vector<Ptr<StoreSectionData>> IStoreConfig::GetSectionList() const {
  std::vector<Ptr<StoreSectionData>> sections;
  for (const DataLink<StoreSectionData>& link : Sections) sections.push_back(link.Get());
  return sections;
}

bool IStoreConfig::IsValid(const std::string& errorPrefix) const {
  if (!Sections.empty()) return true;
  LogWrapper::LogError(errorPrefix + " doesn't have a list of section or is empty.");
  return false;
}

}  // namespace Zal
