// Live events refer to authored data, too. Their objects declare the same links that records have, and this
// teaches the reader of live events to fill them: from a GUID, or from a GUID, a colon and the name of the
// record's holder class.
#pragma once

namespace Zal {

// The game calls it once at its start, after the records' classes are listed.
void RegisterLiveOpsLinks();

}  // namespace Zal
