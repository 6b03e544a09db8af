#include "commands/account/resource_transformation.h"

#include "events/collection_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

namespace {
const SfcCommand<ResourceTransformation_Request> TRANSFORM(CommandIds::RESOURCE_TRANSFORMATION);
}

void ResourceTransformation_Response::Describe(Fields& fields) {
  fields("cl", Creatures, Optional{});
  fields("res", Resources, Optional{});
  Command_Response_Results::Describe(fields);
}

void ResourceTransformation_Request::Describe(Fields& fields) {
  fields("t", TransformationType);
  fields("d", DecreasedResources);
  fields("i", IncreasedResources);
  fields("o", OperationUID);
  SfcRequestFor::Describe(fields);
}

void ResourceTransformation_Dispatcher::Fill(ResourceTransformation_Request& request) {
  using Keys = LabInputCommandParameters;
  request.TransformationType = Arguments().getParam<std::string>(Keys::TRANSFORMATION_TYPE);
  request.DecreasedResources = Arguments().getParam<std::vector<TypeAmount>>(Keys::DECREASED_RESOURCE_TYPE);
  request.IncreasedResources = Arguments().getParam<std::vector<TypeAmount>>(Keys::INCREASED_RESOURCE_TYPE);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void ResourceTransformation_Dispatcher::CommandCallBack(
    const Ptr<ResourceTransformation_Response>& response) {
  if (!HasSucceeded(response)) return LogResult(CommandId, AnswerOrFailure(response)->Result);
  PlayerSave::Instance().TryToDiscoverCreatures(response->Creatures, false);
  if (!response->Resources.empty()) ResourceManager::Instance().SetCurrencies(response->Resources);
  EventDelegate::OnResourceTransformationDone();
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace Zal
