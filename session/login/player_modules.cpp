#include "session/login/player_modules.h"

#include "commands/account/get_player_status.h"
#include "commands/framework/ask.h"
#include "commands/mail/mail_commands.h"
#include "commands/session/total_spent.h"
#include "commands/tutorials/tutorial_messages.h"
#include "engine/scene/world.h"
#include "events/command_events.h"
#include "events/execute_command_async.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/session_modules.h"
#include "session/login/start_module.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

void ResourcesBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE7");
  DoneOn(EventDelegate::ResourcesRetrieved);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_RESOURCES);
}

// --- Saves

namespace {

const std::vector<StartUpSave>& Saves() { return Engine::World::Current().Get<StartUpSaves>().All; }

}  // namespace

auto SavesBootstrapModule::GetDependencies() const -> Modules { return {typeid(StartBootstrapModule)}; }

void SavesBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE10");
  PlayerSave::Instance().Reset();
  _pendingCount = Saves().size();
  _arrived.resize(_pendingCount);
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const Ptr<GetPlayerStatus_Response>& response) {
    if (response && response->PlayerStatus) UpdateAmountSpent(response->PlayerStatus->TotalSpent);
  });
  for (size_t i = 0; i < Saves().size(); i++) {
    const auto& listen = Saves()[i].Listen;
    if (listen) listen(_listeners, [this, i](bool isThere) { OnArrived(i, isThere); });
  }
  for (size_t i = 0; i < Saves().size(); i++) Fetch(i);
}

void SavesBootstrapModule::Fetch(size_t index) {
  const auto answer =
      EventDelegate::OnExecuteCommandAsync<SfcResponse>(Saves()[index].CommandId, New<Parameters>());
  // By now, the command has told what it got. When it has told nothing, nothing will come.
  After(answer, [this, index](const Ptr<SfcResponse>& response) {
    if (response && !Saves()[index].Listen) return OnArrived(index, response->Ok);
    if (!_arrived[index]) Fail(index);
  });
}

// Others may fetch the same meanwhile: only the first event counts.
void SavesBootstrapModule::OnArrived(size_t index, bool isThere) {
  if (_arrived[index]) return;
  _arrived[index] = true;
  if (!isThere) return Fail(index);
  if (--_pendingCount == 0) Done();
}

void SavesBootstrapModule::Fail(size_t index) {
  const StartUpSave& save = Saves()[index];
  const std::string what = save.Failure.empty() ? "No answer to " + save.CommandId : save.Failure;
  Failure(New<BootstrapException>(std::make_exception_ptr(Engine::InvalidOperation(what))));
}

// The login tells what the store knows, the save what the game server does.
void SavesBootstrapModule::UpdateAmountSpent(int64_t totalSpentInSave) const {
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  if (!session) return Logger.LogError("Couldn't retrieve session to set total spent");
  const int64_t totalSpent = session->TotalSpent().value_or(0);
  if (totalSpent == totalSpentInSave) return;
  SetTotalSpent_Request request;
  request.TotalSpent = totalSpent;
  Ask(request).Forget();
}

// --- Mails

void MailBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE8");
  DoneOn(EventDelegate::MailReceived);
  GetMail_Dispatcher::Dispatch();
}

// --- The tutorial

auto FtueBootstrapModule::GetDependencies() const -> Modules { return {typeid(ResumeLoopInProgressModule)}; }

void FtueBootstrapModule::OnEnter() {
  After(Ask(GetFtue_Request()), [this](const Ptr<GetFtue_Response>& response) {
    if (!HasSucceeded(response)) throw Engine::InvalidOperation("GetFtue");
    Done();
  });
}

}  // namespace Zal
