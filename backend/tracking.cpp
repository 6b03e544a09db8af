#include "backend/tracking.h"

#include "commands/framework/tracking_data.h"
#include "data/framework/assets_manager.h"

namespace Backend {

using Engine::New;
using Engine::Ptr;

void Track(Zal::ICommand_Response_Results& answer, Ptr<Zal::TrackingEvent> Zal::TrackingConfiguration::*event,
           OrvexNet::GameServerMap properties) {
  const auto configuration = Zal::GetConfiguration<Zal::TrackingConfiguration>();
  if (!configuration || !((*configuration).*event)) return;
  const auto data = New<Zal::LogEventData>();
  data->evt = (*configuration).*event;
  data->properties = New<OrvexNet::GameServerMap>(std::move(properties));
  if (!answer.Log) answer.Log = New<Zal::ToTrackData>();
  answer.Log->evt.push_back(data);
}

}  // namespace Backend
