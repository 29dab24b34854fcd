#pragma once

#include "support/TestApp.h"

// Steps the app until the task has ended, and gives what came of it; its failure is thrown.
template <class T>
T OutcomeOf(TestApp& app, platform::Task<T> task, double seconds = 100) {
    app.RunUntil([&] { return task.IsDone(); }, seconds);
    if (!task.IsDone()) throw platform::StateError("The task goes on and on.");
    return std::move(task).operator co_await().await_resume();
}

// The message of the E that ends the task; any other end fails the test.
template <class E, class T>
std::string FailureOf(TestApp& app, platform::Task<T> task, double seconds = 100) {
    try {
        static_cast<void>(OutcomeOf(app, std::move(task), seconds));
        ADD_FAILURE() << "The task did not fail.";
    } catch (const E& error) {
        return error.what();
    } catch (const std::exception& error) {
        ADD_FAILURE() << "The task failed otherwise: " << error.what();
    }
    return {};
}
