/*
 * Registers the sampler whose distance check keeps the train from jumping.
 */
#include "activities/train_map/TrainDragSampler.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TrainDragSampler)
