#include "session/start_up/player_modules.h"

#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/framework/ask.h"
#include "commands/framework/command_ids.h"
#include "commands/mail/mail_commands.h"
#include "commands/tutorials/tutorial_messages.h"
#include "core/logging/log_wrapper.h"
#include "engine/scene/world.h"
#include "events/command_events.h"
#include "events/execute_command_async.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/start_up/amount_spent.h"
#include "session/start_up/session_modules.h"
#include "session/start_up/start_module.h"

namespace Zal {

void ResourcesBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE7");
  After(Ask(GetResources_Request()), [this](const Ptr<GetResources_Response>& answer) {
    if (!HasSucceeded(answer)) throw Engine::InvalidOperation("GetResources");
    Done();
  });
}

// --- Saves

auto SavesBootstrapModule::GetDependencies() const -> Modules { return {typeid(StartBootstrapModule)}; }

void SavesBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE10");
  PlayerSave::Instance().Reset();
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [](const Ptr<GetPlayerStatus_Response>& response) {
    if (response && response->PlayerStatus) AmountSpent::TellAfterLogin(response->PlayerStatus->TotalSpent);
  });
  const auto& saves = Engine::World::Current().Get<StartUpSaves>().All;
  _pendingCount = saves.size();
  for (const StartUpSaves::One& save : saves) Fetch(save);
}

namespace {

// What can't be read is none.
Engine::Task<Ptr<SfcResponse>> AnswerTo(std::string commandId) {
  const auto asked = EventDelegate::OnExecuteCommandAsync<SfcResponse>(commandId, New<Parameters>());
  try {
    co_return co_await asked;
  } catch (const Engine::Cancelled&) {
    throw;  // the line is broken
  } catch (const std::exception&) {
    LogWrapper::LogException();
  }
  co_return nullptr;
}

}  // namespace

void SavesBootstrapModule::Fetch(const StartUpSaves::One& save) {
  After(AnswerTo(save.CommandId), [this, save](const Ptr<SfcResponse>& response) {
    if (!HasSucceeded(response)) {
      if (save.Kind == StartUpSave::IsNeeded)
        throw Engine::InvalidOperation("No answer to " + save.CommandId);
      Logger.LogError("The game starts without an answer to " + save.CommandId);
    }
    if (--_pendingCount == 0) Done();
  });
}

// --- Mails

void MailBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE8");
  DoneAfter(Ask(GetMail_Request()));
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
