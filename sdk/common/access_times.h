// Whether the disk remembers when a file was last read. Many don't, to be faster. One that notes it once a day passes, too.
#pragma once
#include "engine/core/ptr.h"
#include "engine/files/folder.h"
#include "sdk/futures/executor.h"

namespace Kestova {

// Tries it out in this folder, which takes 1.5 seconds. False as well when nothing can be written there.
IFuture<bool> KeepsAccessTimes(Engine::Folder folder, Engine::Ptr<IExecutor> executor);

}  // namespace Kestova
