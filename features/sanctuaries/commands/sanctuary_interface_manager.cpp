#include "features/sanctuaries/commands/sanctuary_interface_manager.h"

#include "features/sanctuaries/commands/sanctuary_care.h"
#include "features/sanctuaries/commands/sanctuary_save.h"
#include "features/sanctuaries/commands/sanctuary_storage.h"
#include "features/sanctuaries/commands/shared_sanctuaries.h"

namespace Zal {

SanctuaryInterfaceManager::SanctuaryInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetSanctuarySave_Dispatcher>();
  AddCommand<SanctuaryCollectReturnedDinos_Dispatcher>();
  AddCommand<SetSanctuaryTutorialDone_Dispatcher>();
  AddCommand<SanctuaryAddDino_Dispatcher>();
  AddCommand<SanctuaryStorageReceived_Dispatcher>();
  AddCommand<SanctuaryBatchStorageReceived_Dispatcher>();
  AddCommand<TakeCareCreature_Dispatcher>();
  AddCommand<TakeCareCreatureResult_Dispatcher>();
  AddCommand<GetSharedSanctuaryList_Dispatcher>();
  AddCommand<UpdateSharedSanctuaries_Dispatcher>();
  AddCommand<SanctuaryIsShared_Dispatcher>();
}

}  // namespace Zal
