/*
 * Gives GoogleTest readable text for the platform's value types when an expectation fails. It
 * finds `PrintTo` by the argument's namespace, so these functions must stay in `platform`.
 */
#pragma once

#include <ostream>

#include "platform/base/Colour.h"
#include "platform/base/DateTime.h"
#include "platform/base/Guid.h"
#include "platform/base/Vectors.h"

// What a failed expectation shows of our values.

namespace platform {

inline void PrintTo(Vector2 v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ')'; }
inline void PrintTo(Vector3 v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ", " << v.z << ')'; }
// Shown as Euler angles, since the four raw numbers tell a reader little.
inline void PrintTo(const Quaternion& q, std::ostream* out) {
    *out << "turn ";
    PrintTo(q.Euler(), out);
}
inline void PrintTo(const Colour& c, std::ostream* out) { *out << c.ToText(); }
// Goes through `Colour`, so that both colour types print in the same form.
inline void PrintTo(Colour32 c, std::ostream* out) { *out << Colour(c).ToText(); }
inline void PrintTo(const Guid& g, std::ostream* out) { *out << g.ToText(); }
inline void PrintTo(DateTime d, std::ostream* out) { *out << d.ToIsoText(); }

}  // namespace platform
