#pragma once

#include "platform/base/Describe.h"

namespace LX::Common {

struct LXTool {
    // What a tool is to the child.
    enum class ToolType { None, Pen, Brush_thin, Brush_fat, Filler, Ereaser };
    BOOST_DESCRIBE_NESTED_ENUM(ToolType, None, Pen, Brush_thin, Brush_fat, Filler, Ereaser)
};

}  // namespace LX::Common
