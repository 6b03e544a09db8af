// What the server has clients report to analytics: it knows best what became of a command.
#pragma once
#include "backend/tracking/change_reasons.h"
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"
#include "data/records/settings/tracking_configuration.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

// Sends the event along with the answer, under its name in the data and for the players whom they name there. Nothing
// happens for one that the data leaves out.
void Track(Engine::Ptr<Zal::ToTrackData>& log,
           Engine::Ptr<Zal::TrackingEvent> Zal::TrackingConfiguration::* event,
           OrvexNet::GameServerMap properties);
inline void Track(Zal::ICommand_Response_Results& answer,
                  Engine::Ptr<Zal::TrackingEvent> Zal::TrackingConfiguration::* event,
                  OrvexNet::GameServerMap properties) {
  Track(answer.Log, event, std::move(properties));
}

// Has all events of an answer say what brought them about, and by which server. Where one says so itself, that stays.
void SayCause(Zal::ToTrackData& log, const ChangeReason& cause);

// Which creature an event is about. Events about several name them by a prefix, such as "first_".
OrvexNet::GameServerMap FactsOf(const Zal::Creature& creature, const std::string& prefix = "");

}  // namespace Backend
