/*
 * Registers UserData and marks its saved form: Timestamp goes under "start_time", and "Version" is
 * read through Version().
 */
#include "backend/progress/UserData.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::GameData::Models::UserData)

namespace Fenn::GameData::Models {

void Mark(Marks<UserData>& marks) {
    marks(&UserData::Timestamp).JsonName("start_time");
    marks.Property<int32_t>("Version", &UserData::Version);
}

}  // namespace Fenn::GameData::Models
