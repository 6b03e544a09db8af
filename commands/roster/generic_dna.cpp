#include "commands/roster/generic_dna.h"

#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/setup.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "events/creature_upgrade_events.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

const SfcCommand<ConvertGenericDNA_Request> CONVERT_GENERIC_DNA(CommandIds::CONVERT_GENERIC_DNA,
                                                                {.Critical = CriticalLevel::Low});
const SfcCommand<HybridCreationAddCreature_Request> HYBRID_CREATION(CommandIds::HYBRID_CREATION_ADD_CREATURE);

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

}  // namespace

void ConvertGenericDNA_Response::Describe(Fields& fields) {
  fields("res", ModifiedResources, Optional{});
  fields("cid", CreatureId);
  Command_Response_Results::Describe(fields);
}

void ConvertGenericDNA_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  OperationRequest::Describe(fields);
}

void HybridCreationAddCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  SfcRequestFor::Describe(fields);
}

// --- What the answers change

namespace {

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

const Setup GENERIC_DNA([](Engine::World& world) {
  DefineCommand<ConvertGenericDNA_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<HybridCreationAddCreature_Request>(world);
});

}  // namespace Zal
