#include "features/tutorials/tutorial_interface_manager.h"

#include "features/tutorials/tutorial_commands.h"

namespace Zal {

TutorialInterfaceManager::TutorialInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetFtue_Dispatcher>();
  AddCommand<StartFtue_Dispatcher>();
  AddCommand<CompleteFtueStep_Dispatcher>();
  AddCommand<CompleteFtue_Dispatcher>();
  AddCommand<GetTutorials_Dispatcher>();
  AddCommand<SetTutorialState_Dispatcher>();
  AddCommand<SetRaidTutorialDone_Dispatcher>();
}

}  // namespace Zal
