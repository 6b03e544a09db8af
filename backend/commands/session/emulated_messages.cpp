// For developers: the server tells a client whatever they want it to hear.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "commands/session/emulate_direct_message.h"
#include "net/protocol/message_registry.h"

namespace Backend {

using namespace Zal;

const Area EMULATED_MESSAGES([](CommandTable& commands) {
  commands.Add<EmulateReliableDirectMessageRequest>([](Session& session,
                                                       const EmulateReliableDirectMessageRequest& request,
                                                       EmulateReliableDirectMessageResponse&) {
    RequireDeveloper(session);
    const auto* const known = OrvexNet::MessageRegistry::Instance().FindServerMessage(request.Key);
    const auto event = known ? known->New().As<OrvexNet::SfcServerEvent>() : nullptr;
    if (!event) throw Refused(CommandResults::INVALID);
    if (request.Message) OrvexNet::SfcSerializer::InitializeObject(*event, *request.Message);
    session.Player->Push(*event);
  });
});

}  // namespace Backend
