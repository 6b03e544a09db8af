#include "features/isles/isle_revival.h"

#include "commands/framework/ask.h"
#include "commands/isles/isle_messages.h"
#include "creatures/revive/popup_revive_creature.h"
#include "features/isles/isle_reports.h"

namespace Zal {

using Engine::New;
using Revival = PopupReviveCreature;

namespace {

template <class Request>
Engine::Task<bool> Send(Request request, std::function<void()> whenBack) {
  const auto answer = co_await Ask(std::move(request));
  const bool hasSucceeded = HasSucceeded(answer);
  if (hasSucceeded) whenBack();
  co_return hasSucceeded;
}

Ptr<Parameters> ParametersFor(const Isle& isle, const Isle::Creatures& creatures) {
  const auto parameters = New<Parameters>();
  parameters->addParam(Revival::IS_ISLE_OF_TRIALS, true);
  parameters->addParam(Revival::CREATURES, creatures);
  parameters->addParam(Revival::END_TIMESTAMP, isle.EndTime());
  return parameters;
}

}  // namespace

void IsleRevival::Offer(const Isle& isle, const Ptr<Creature>& creature, const std::string& node) {
  const auto parameters = ParametersFor(isle, {creature});
  parameters->addParam(Revival::NUMBER_OF_REVIVES_REMAINING, Isle::GetNumberOfRestoresRemaining(*creature));
  parameters->addParam(Revival::REVIVE_COST, isle.GetRestoreCost(*creature));
  IOTRestoreCreature_Request request;
  request.CreatureGuid = creature->CreatureDataId;
  request.IOTEventId = isle.EventId();
  request.IsleId = isle.Guid();
  parameters->addParam(Revival::CONFIRMATION_ACTION,
                       Revival::ReviveAction([request, isle, node](const auto&) {
                         return Send(request, [isle, node, species = request.CreatureGuid] {
                           IsleReports::Revive(isle, node, species);
                         });
                       }));
  Revival::OpenPopup(parameters);
}

void IsleRevival::OfferAtPool(const Isle& isle, const std::string& node, const Isle::Creatures& creatures,
                              std::function<void()> whenBack) {
  const auto parameters = ParametersFor(isle, creatures);
  IOTCompleteReviveNode_Request request;
  request.IOTEventId = isle.EventId();
  request.IsleId = isle.Guid();
  request.IsleNodeId = node;
  for (const auto& creature : creatures) request.CreatureGuidList.push_back(creature->CreatureDataId);
  parameters->addParam(Revival::CONFIRMATION_ACTION,
                       Revival::ReviveAction([isle, request, whenBack = std::move(whenBack)](const auto&) {
                         return Send(request, [isle, request, whenBack] {
                           IsleReports::PassNode(isle, request.IsleNodeId);
                           for (const std::string& species : request.CreatureGuidList)
                             IsleReports::Revive(isle, request.IsleNodeId, species);
                           whenBack();
                         });
                       }));
  Revival::OpenPopup(parameters);
}

}  // namespace Zal
