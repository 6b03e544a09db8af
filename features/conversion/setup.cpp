#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/roster/generic_dna.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "events/creature_upgrade_events.h"
#include "features/conversion/generic_dna_section.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

// How much less generic DNA there will be with these totals.
int64_t SpentBy(const std::vector<TypeAmount>& totals) {
  int64_t spent = 0;
  for (const auto& [_, resource] : GetTable<ResourceTypeData>()) {
    const auto total = std::ranges::find(totals, resource->TypeId, &TypeAmount::ResourceType);
    if (total == totals.end() || !resource.template As<GenericDNAResourceData>()) continue;
    spent += ResourceManager::Instance().GetCurrencyAmount(resource->TypeId) - total->ResourceAmount;
  }
  return spent;
}

void TakeOver(const Ptr<ConvertGenericDNA_Response>& response) {
  int64_t spent = 0;
  if (HasSucceeded(response)) {
    spent = SpentBy(response->ModifiedResources);
    ResourceManager::Instance().SetCurrencies(response->ModifiedResources);
  } else {
    LogWrapper::LogError("Generic DNA wasn't converted: " + AnswerOrFailure(response)->Result);
  }
  EventDelegate::FireGenericDnaConversionDoneEvent(response, spent);
}

}  // namespace

const Setup CONVERSION([](Engine::World& world) {
  DefineCommand<ConvertGenericDNA_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineSheetSection<CharacterSheetGenericDnaConversion>(world, SheetPlace::GenericDna);
});

}  // namespace Zal
