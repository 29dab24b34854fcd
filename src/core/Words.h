#pragma once

// The platform's words are common to all libraries of the house. Where one of them has a word of its own that
// the platform has, too, its own holds, and "platform::" names the other.

namespace platform {}

namespace Activities {
using namespace platform;
}
namespace Daubery {
using namespace platform;
}
namespace Fenn {
using namespace platform;
}
namespace LX {
using namespace platform;
}
namespace Olm_Core {
using namespace platform;
}
namespace Show {
using namespace platform;
}
namespace Smearcore {
using namespace platform;
}
namespace Tindle {
using namespace platform;
}
namespace Varrow {
using namespace platform;
}
