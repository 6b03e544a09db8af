#include "features/isles/isle_dialogs.h"

#include "commands/framework/ask.h"
#include "commands/isles/isle_messages.h"
#include "engine/core/contains.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

using Dialogs = PopupTutorialDialog::Dialogs;

Dialogs DialogsOf(const IsleNodeData& node, IsleNodeTrigger trigger) {
  switch (trigger) {
    case IsleNodeTrigger::OnBecomeAvailable:
      return node.OnBecomeAvailable;
    case IsleNodeTrigger::OnNodeTap:
      return node.OnNodeTap;
    case IsleNodeTrigger::OnEnterNode:
      return node.OnEnterNode;
    case IsleNodeTrigger::OnCompletionWin:
      return node.OnCompletionWin;
    case IsleNodeTrigger::OnCompletionLoss:
      return node.OnCompletionLoss;
    default:
      return {};
  }
}

bool IsToBeTold(const DataLink<TutorialDialogData>& dialog, const IsleProgression& isle) {
  const auto data = dialog.GetNoWarning();
  if (!data) return false;
  if (!data->IsFTUE) return isle.IsNarrativeEnabled;
  return !Engine::Contains(PlayerSave::Instance().Get<IOTSave>().FtueDialogsSeen, dialog.Guid);
}

bool HasSeen(const Isle& isle, const std::string& node, IsleNodeTrigger trigger) {
  const IOTNodeProgression* const progress = isle.Progress().GetNodeProgression(node);
  return !progress || Engine::Contains(progress->TriggersSeen, trigger);
}

}  // namespace

Engine::Routine IsleDialogs::Tell(std::string node, IsleNodeTrigger trigger) {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  const auto data = DataLink<IsleNodeData>(node).GetNoWarning();
  if (!data || !isle.IsThere() || HasSeen(isle, node, trigger)) co_return;
  Dialogs dialogs = DialogsOf(*data, trigger);
  std::erase_if(dialogs, [&](const auto& dialog) { return !IsToBeTold(dialog, isle.Progress()); });
  // That he has come is remembered in any case.
  const bool isArrival = trigger == IsleNodeTrigger::OnBecomeAvailable && node == isle.Data().RootNode.Guid;
  if (dialogs.empty() && !isArrival) co_return;
  IOTSaveDialogProgress_Request seen;
  seen.IsleId = isle.Guid();
  seen.IsleNodeId = node;
  seen.TriggerSeen = trigger;
  for (const auto& dialog : dialogs)
    if (dialog.Get()->IsFTUE) seen.FtueDialogsSeen.push_back(dialog.Guid);
  Ask(seen).Forget();
  if (dialogs.empty()) co_return;
  co_await PopupTutorialDialog::Tell(std::move(dialogs));
}

bool IsleDialogs::IsNew(const Isle& isle) {
  return isle.IsThere() && !HasSeen(isle, isle.Data().RootNode.Guid, IsleNodeTrigger::OnBecomeAvailable);
}

}  // namespace Zal
